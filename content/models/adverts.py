"""The adverts of the island's cats, for the local server: `blender -b -P adverts.py -- FOLDER [bakery ship bath nap]`,
then `convert advert-ship.png -quality 88 advert-ship.jpg` for each. DRAFT=1 makes small ones."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import kit  # noqa: E402
import cat as cats  # noqa: E402
import pavilions as pv  # noqa: E402
import ships  # noqa: E402
from things import *  # noqa: E402,F403
from partner import *  # noqa: E402,F403
from tools import fish  # noqa: E402
from houses import house  # noqa: E402


def put(shape, x, y, turn=0, size=1, z=0.0):
    return shape.copy().scale(size).turn(0, 0, turn).move(x, y, z)


def posed(rig, look, action, t, x, y, turn=0, size=1, wear=(), z=0.0):
    for shape in [cats.cat(**cats.CATS[look])] + [w() for w in wear]:
        obj = build(shape, look, rig)
        frozen(obj, action, t, (x, y, z), turn, size)
        bpy.data.objects.remove(obj)


def meadow(things, color='grass', wide=14, deep=9):
    ground = Shape([(x, y, 0) for y in np.linspace(-deep, deep, 40) for x in np.linspace(-wide, wide, 60)],
                   [(j * 60 + i, j * 60 + i + 1, (j + 1) * 60 + i + 1, (j + 1) * 60 + i) for j in range(39) for i in range(59)], color)
    ground.paint(lambda x, y, z: mix(color, 'grass_light' if color == 'grass' else 'white', .25 + .25 * math.sin(1.3 * x + math.sin(y)) * math.cos(1.1 * y)))
    build(shade(ground, things, None, .9, .8, 20), 'ground')


def hills(y, *rows):
    for x, wide, high, color in rows:
        build(ball((wide, 1.5, high), (x, y, -.2), color, 26, 12).fade(mix(color, 'foam', .15), mix(color, 'white', .3)), 'hill')


def clouds(y, *places):
    for x, z, s in places:
        build(join(*[ball((.7 * s * w, .2, .42 * s * w), (x + dx * s, y, z + (w - 1) * .25 * s), 'white', 14, 8) for dx, w in ((-.75, .7), (0, 1.1), (.8, .8))]), 'cloud')


def bun(turn=0):
    """Baked in the shape of a fish, with a golden back."""
    return fish(1.75, '#f0ac58', '#ffe0a3').scale(1, 1.25, 1.1).turn(-62, 0, 0).turn(0, 0, turn)


def bakery():
    stall = join(*pv.stall(('red', 'white')))
    tray = [put(bun(10 * ((i * 7) % 3 - 1)), -.78 + .39 * i, -.60 - .05 * (i % 2), 0, 1, .99) for i in range(5)]
    oven = join(ball((1.05, .95, 1.15), (0, 0, .1), 'cream', 22, 14).fade('sand_wet', 'white'), board(arch(.9, .8), .2, 'roof_deep').move(0, -.86, .12),
                board(arch(.68, .62), .22, 'eye').move(0, -.88, .14), ball((.26, .12, .2), (0, -.92, .28), 'orange', 10, 7).glow(),
                spin(((.16, 0), (.16, .8), (.22, .8), (.22, .95), (.12, .95)), 'roof', 12).move(.1, .1, 1.1))
    smoke = [ball((.14 + .07 * i,) * 3, (1.95 + .16 * i + .1 * (i % 2), 1.4, 2.2 + .33 * i), 'white', 12, 8) for i in range(4)]
    still = [stall, *tray, put(oven, 1.9, 1.35), put(bush(3), -2.5, .9), put(bush(5), 3.3, .7), put(flower_bed(3), -2.2, -.5, 20), put(house(), -3.3, 3.3, 12)]
    meadow(still)
    build(join(*still, *smoke), 'things')
    hills(8, (-5, 5, 2.6, 'leaf'), (4, 6, 3.2, 'grass'))
    clouds(7, (-1.2, 4.2, .8), (4.3, 4.6, .6))
    rig = cats.cat_rig()
    posed(rig, 'cream', 'happy', .3, 1.95, -.85, -16, 1.12, [cats.cook_hat])
    posed(rig, 'amber', 'wave', .4, -1.5, -1.35, 118, .82)
    posed(rig, 'blue', 'happy', .5, -.35, -1.45, 60, .78, [cats.scarf])
    build(put(bun(), .62, -1.5, 15, 1.1, .12), 'a bun')
    return (0, 0, 1.25), 6.4, 11


def water(y0=-8, y1=40):
    xs, ys = np.linspace(-40, 40, 80), np.linspace(y0, y1, 90)
    sea = Shape([(x, y, .05 * math.sin(1.7 * x + y) + .04 * math.cos(2.1 * y - x)) for y in ys for x in xs],
                [(j * 80 + i, j * 80 + i + 1, (j + 1) * 80 + i + 1, (j + 1) * 80 + i) for j in range(89) for i in range(79)], 'sea')
    build(sea.paint(lambda x, y, z: mix(mix('shallow', 'sea', smooth(-4, 10, y)), 'foam', smooth(.06, .1, z) * .5)), 'sea')


def ship():
    water()
    build(put(ships.ship(), .5, 1.2, 62, 1, -.28), 'ship')
    waves = [tube([(x + .5 * k, y + .06 * abs(math.sin(math.pi * k)), .09) for k in np.linspace(-1.5, 1.5, 13)], [.01] + [.035] * 5 + [.01], 'foam', 4, 13, .3, tips=False)
             for x, y in ((-3.4, -1.2), (2.6, -1.8), (4.6, .2), (-4.6, 2.4), (0, -2.4), (5, 4))]
    build(join(*waves, *[ball((.34 - .05 * i, .22, .15), (-2.2 + .35 * i, -.55 - .1 * i, .02), 'foam', 12, 7) for i in range(5)]), 'waves')
    hills(26, (-9, 7, 2.6, 'leaf'), (-4, 4, 1.6, 'grass'), (11, 5, 1.8, 'grass'))
    clouds(24, (-5, 7.4, 1.9), (8.5, 8.2, 1.5))
    rig = cats.cat_rig()
    posed(rig, 'snow', 'wave', .4, -.95, .72, 10, .95, [cats.post_cap], .46)
    posed(rig, 'coal', 'happy', .3, 1.2, .95, 15, .8, [lambda: cats.scarf('red')], .42)
    posed(rig, 'amber', 'happy', .6, .35, .82, -12, .72, [], .42)
    for x, y, a in ((-3.1, 2.2, 20), (3.4, 1.8, -15)):
        gull = join(*[tube([(0, 0, 0), (s * .28, 0, .14), (s * .55, 0, .04)], [.045, .05, .01], 'white', 6, 8, .5) for s in (-1, 1)], ball((.07, .13, .06), (0, -.03, 0), 'white', 9, 6))
        build(put(gull, x, y, a, 1, 3.6), 'gull')
    return (0, 0, 1.85), 8.0, 9


def bath():
    tub = spin(((0, .05), (.95, .05), (1.02, .1), (1.12, .72), (1.16, .74), (1.16, .80), (1.04, .80), (1.0, .62), (0, .62)), 'plank', 36)
    tub.paint(lambda x, y, z: mix('wood', 'plank', .45 + .5 * (int((math.atan2(y, x) + math.pi) / math.tau * 22) % 2)) if math.hypot(x, y) > .96 else mix('shallow', 'foam', .3 + .2 * math.sin(6 * x + 4 * y)), True)
    bands = [tube([((1.045 + .1 * (z - .22) / .5) * math.cos(a), (1.045 + .1 * (z - .22) / .5) * math.sin(a), z) for a in np.linspace(0, math.tau, 40)], .035, 'yellow', 6, 42, tips=False) for z in (.22, .58)]
    r = np.random.RandomState(4)
    foam = [ball((s,) * 3, (q * math.cos(a), q * math.sin(a), .66 + s * .3), 'white', 10, 7).fade('ice', 'white')
            for a, q, s in zip(r.uniform(0, math.tau, 34), r.uniform(.62, .98, 34), r.uniform(.09, .2, 34))]
    bubbles = [ball((s,) * 3, (x, y, z), mix('ice', 'glass', .3), 14, 9) for x, y, z, s in ((-1.0, -.3, 1.7, .1), (-.7, -.2, 2.1, .07), (.95, -.2, 1.9, .12), (1.2, .1, 2.4, .08), (.1, .2, 2.5, .06), (-1.4, 0, 2.3, .06))]
    duck = join(ball((.16, .2, .11), (0, 0, .06), 'yellow', 12, 8), ball(.1, (0, -.12, .2), 'yellow', 12, 8), ball((.05, .06, .025), (0, -.23, .19), 'orange', 8, 5), *[ball(.017, (s * .05, -.205, .235), 'eye', 6, 4) for s in (-1, 1)])
    towels = [block(.5, .36, .12, c, .05, (0, 0, .12 * i)) for i, c in enumerate(('pink', 'white', 'scarf', 'yellow'))]
    still = [join(tub, *bands), put(pv.bath_house(), -.2, 4.2, 0, 1.35), put(join(*towels), -1.75, -.7, 15), put(pv.bamboo(), 3.5, 2.6), put(pv.bamboo(), -3.7, 2.3), put(rock(2), 2.9, .8), put(rock(4), -2.9, .6), put(pv.lantern(), 2.4, 1.7)]
    meadow(still, 'sand')
    build(join(*still, *foam), 'things')
    build(join(*bubbles), 'bubbles')
    hills(9, (-5, 6, 3.4, 'leaf'), (5, 6, 2.8, 'grass'))
    rig = cats.cat_rig()
    posed(rig, 'amber', 'happy', .3, -.32, -.1, 8, 1.05, [], .28)
    build(put(duck, .45, -.52, 25, 1.25, .66), 'duck')
    build(join(*[ball((s,) * 3, (-.32 + x, -.3 + y, 1.26 + z), 'white', 10, 7) for x, y, z, s in ((0, 0, .02, .15), (.12, .04, -.02, .1), (-.13, .03, -.02, .11), (.02, 0, .14, .09))]), 'foam on the head')
    posed(rig, 'coal', 'idle', .3, 1.95, -.75, -48, .92)
    return (.1, 0, 1.15), 6.0, 12


def nap():
    left, right = (-1.95, .3), (1.95, .3)
    cloth = []
    for i in range(13):
        t = i / 12
        x, z = left[0] + (right[0] - left[0]) * t, 1.42 - 3.4 * t * (1 - t) * .98 + .15
        wide = .12 + .5 * math.sin(math.pi * t) ** .6
        cloth.append([(x, .3 + wide * k, z + .38 * k * k * math.sin(math.pi * t)) for k in np.linspace(-1, 1, 9)])
    points = [p for row in cloth for p in row]
    faces = [(j * 9 + i, j * 9 + i + 1, (j + 1) * 9 + i + 1, (j + 1) * 9 + i) for j in range(12) for i in range(8)]
    net = Shape(points, faces + [f[::-1] for f in faces], 'red').paint(lambda x, y, z: 'white' if int((x + 5) * 3.2) % 2 else 'scarf', True)
    still = [put(palm(2.75, .3, 2), -2.3, .35, 160), put(palm(2.9, .3, 5), 2.3, .35, 20), *[tube([(s * 1.93, .3, 1.57), (s * 2.38, .33, 1.66)], .03, 'cream', 6, 4) for s in (-1, 1)], put(rock(1), -3.3, -.6), put(tulips(), 3.3, -.5), put(boat(), 4.3, 3.0, 50)]
    meadow(still, 'sand', 16, 4.2)
    build(join(*still), 'things')
    build(net, 'hammock')
    water(4.1, 60)
    hills(34, (-12, 9, 3, 'leaf'), (12, 7, 2.2, 'grass'))
    clouds(30, (-7, 8.5, 2.0), (6, 9.6, 2.4))
    rig = cats.cat_rig()
    posed(rig, 'cream', 'sleep', .3, -.1, .22, 8, 1.1, [], .93)
    posed(rig, 'blue', 'idle', .2, 1.05, -1.0, -20, .8, [cats.hat])
    return (0, 0, 1.55), 7.0, 9


if __name__ == '__main__':
    what = sys.argv[sys.argv.index('--') + 1:]
    draft = os.environ.get('DRAFT')
    for name in what[1:] or ['bakery', 'ship', 'bath', 'nap']:
        clear()
        kit.FINE = 1.0 if draft else 1.4
        look, width, down = globals()[name]()
        preview(f'{what[0]}/advert-{name}.png', look, width, down, 0, (576, 384) if draft else (1152, 768), 8 if draft else 48)
