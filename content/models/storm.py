"""The beach of the battle together, below a storm of whipped cream: `blender -b -P storm.py` writes its bodies, and
`blender -b -P storm.py -- NAME…` only those.

Monsters there are hungry, and cats throw cakes. A cake is as high as a cat's head is wide.
"""
import os
import sys
from types import SimpleNamespace

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import finds  # noqa: E402
import kit  # noqa: E402
import monster as monsters  # noqa: E402
import things  # noqa: E402
from kit import *  # noqa: E402,F403

TARGET = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'bundles', 'events')

# By day, and by night when an oven glows. The frosting of the storm is light, middle and dark; the sky goes up from the
# horizon. Both skies begin with the colour of the sea's haze, or the horizon would be a hard line.
DAY = SimpleNamespace(light='#ffd9ec', middle='#c79bea', dark='#7b62b8', sky=('#ffe0c2', '#f0b3cf', '#a98bdc', '#6f63bd'),
                      sand='#f6cf9e', wet='#cf9d86', foam='#fff1f6', shallow='#86dcd8', sea='#5fb2d8', far='#f0bcd6', shadow='#8a62a8', clear=('#ffe0c2', '#cdf1f2', '#8fdcf0', '#58bfe8'))
NIGHT = SimpleNamespace(light='#d9f5ee', middle='#6fb3b4', dark='#2f5f86', sky=('#d68fb4', '#7a5fae', '#3d3f8c', '#232a66'),
                        sand='#b99b9a', wet='#8a7290', foam='#cfe0ff', shallow='#4f8fb8', sea='#34609c', far='#8a6aa4', shadow='#4a3a78', clear=('#d68fb4', '#c9a3d8', '#6f86d8', '#3a55a8'))
BOW = ('#ff7f7a', '#ffac5e', '#ffd95c', '#9edc6c', '#6fd0d8', '#7fa6f0', '#c48be8')
CAKES = dict(StormCake1=('pink', 'scarf'), StormCake2=('cream', 'red'), StormCake3=('#b9ecd6', 'flower'), StormCake4=('#ffe08a', 'leaf'))


def cupcake(cream, wrapper):
    folds = lambda x, y: math.cos(14 * math.atan2(y, x))
    cup = spin(((.26, 0), (.29, .05), (.37, .36), (.385, .40), (.30, .40)), wrapper, 28)
    cup.paint(lambda x, y, z: mix(wrapper, 'white', .55 * (folds(x, y) > .1)))
    turns = [i / 28 for i in range(29)]
    swirl = tube([((.29 - .26 * t) * math.cos(17 * t), (.29 - .26 * t) * math.sin(17 * t), .43 + .43 * t) for t in turns], [.155 - .10 * t for t in turns], cream, 7, 40)
    swirl.paint(lambda x, y, z: mix(mix(cream, 'line', .10), mix(cream, 'white', .65), smooth(.38, .85, z)))
    cherry = ball((.10,) * 3, (0, 0, .93), 'red', 9, 7) + tube([(0, 0, 1.0), (.03, 0, 1.08), (.09, 0, 1.13)], .014, 'leaf_deep', 4, 3)
    return shade(join(cup, swirl, cherry), reach=.3, much=.7, rays=16)


def layer_cake():
    """The last one that a cat throws, if it had many."""
    out = []
    for r, z, color in ((.62, 0, 'pink'), (.45, .34, 'cream'), (.29, .66, 'pink')):
        out.append(spin(((r, z), (r * 1.02, z + .05), (r * 1.02, z + .28), (r * .94, z + .34), (.02, z + .34)), color, 24))
        out += [ball((r * .17, r * .17, r * .14), (r * .99 * math.cos(a), r * .99 * math.sin(a), z + .31), 'white', 7, 5) for a in np.linspace(0, math.tau, 13)[:-1]]
    return shade(join(*out, ball((.12,) * 3, (0, 0, 1.08), 'red', 10, 7)), reach=.3, much=.6, rays=16)


# Where a bib hangs: its middle, how large it is, on what, and its colour.
BIBS = dict(Dragon=(.49, 1, 'body', 'white'), Lizard=(.33, .78, 'body', 'white'), Toad=(.17, .62, 'body', 'white'), Hedgehog=(.17, .62, 'head', '#a9dcf2'),
            Moth=(.50, .42, 'body', 'white'))


def cutlery(is_fork):
    """Of wood, and as long as a monster's arm."""
    out = tube([(0, 0, -.12), (0, 0, .36)], [.020, .016], 'plank', 7, 4)
    if not is_fork:
        return out + ball((.062, .026, .085), (0, 0, .43), 'plank', 12, 8)
    return join(out, *[tube([(x * .4, 0, .35), (x, 0, .39), (x, 0, .52)], [.016, .015, .010], 'plank', 6, 5) for x in (-.044, 0, .044)])


def meal(of):
    """What a monster of this body has brought: a bib, a spoon and a fork."""
    solid, _, _, _, places = monsters.BODIES[of][0]()
    body = join(*solid)
    middle, size, bone, color = BIBS[of]
    at = lambda x, z: (x * size, (z - .49) * size + middle)
    cloth = drape(patch(curve([at(*p) for p in ((-.155, .665), (0, .60), (.155, .665), (.215, .54), (.15, .385), (0, .335), (-.15, .385), (-.215, .54))], 32, True), color, 4), body, lift=.022, dome=.012)
    hem = [(.188 * size * math.sin(a) * (1 + .06 * math.cos(2 * a)), 0, middle - .142 * size * math.cos(a)) for a in np.linspace(-1.9, 1.9, 13)]
    cloth += drape(tube(hem, .014 * size, 'red', 5, 24), body + cloth, lift=.004, thick=1)
    for shape, color, high in (([(-.052, .49), (.052, .49), (.036, .42), (-.036, .42)], 'scarf', .006), (oval(0, .505, .066, .036, 12), 'flower', .010), (oval(0, .55, .020, .020, 8), 'red', .012)):
        cloth += drape(patch([at(*p) for p in shape], color, 0), cloth, lift=high)
    arm = body.v[body.w['arm_L'] > .5]
    far = np.linalg.norm(arm - places['arm_L'], axis=1)
    x, y, z = arm[far > np.quantile(far, .75)].mean(0)
    z = max(z, .14)                                                # above the sand
    tools = cutlery(False).turn(8, 10, 0).move(x, y - .03, z).bone('arm_L') + cutlery(True).turn(8, -10, 0).move(-x, y - .03, z).bone('arm_R')
    return cloth.bone(bone) + tools, monsters.bones(places)


def swirl(look, turns=4.2, wide=10.5, high=7.6, thick=1.95, rows=210, sides=18):
    """As large as the bay, and round, so that it can turn."""
    steps = [i / 150 for i in range(151)]
    angle = lambda t: t * turns * math.tau + 3.5
    path = [((wide * (1 - t) ** .8 + .05) * math.cos(angle(t)), (wide * (1 - t) ** .8 + .05) * math.sin(angle(t)), high * t ** .95) for t in steps]
    out = tube(path, [thick * (1 - .66 * t) * (smooth(0, .06, t) * .75 + .25) for t in steps], look.middle, sides, rows, .95)
    folds = np.cos(6 * math.tau * (np.arange(len(out.v)) % sides) / sides + (np.arange(len(out.v)) // sides) * .085)
    for i in range(len(out.v) // sides):
        ring = slice(i * sides, (i + 1) * sides)
        middle = out.v[ring].mean(0)
        out.v[ring] = middle + (out.v[ring] - middle) * (1 + .085 * folds[ring])[:, None]
    for face, colors in zip(out.f, out.c):
        for corner, point in enumerate(face):
            z = out.v[point][2]
            base = mix(mix(look.dark, look.middle, smooth(-thick * .7, high * .22, z)), look.light, .85 * smooth(high * .10, high * .95, z))
            colors[corner] = base * (.92 + .12 * folds[point])
    return out


def puff(look, seed, size):
    r = np.random.RandomState(seed)
    lumps = [(0, 0, .1, .8)] + [(r.uniform(-1.2, 1.2), r.uniform(-.3, .3), r.uniform(0, .35), r.uniform(.38, .62)) for _ in range(6)]
    out = join(*[ball((size * s, size * s * .7, size * s * .8), (x * size, y * size, abs(z) * size), look.middle, 12, 8) for x, y, z, s in lumps])
    out.bend(lambda x, y, z: (x, y, z if z > 0 else z * .25))
    return out.paint(lambda x, y, z: mix(mix(look.dark, look.middle, smooth(-.1 * size, .35 * size, z)), look.light, smooth(.25 * size, size, z)))


def shore(x):
    return 2.7 + .42 * math.sin(x * .42 + .8) + .16 * math.sin(x * 1.15)


def beach(look):
    """Sand to the water's edge, darker where the monster is, and all that stands on it."""
    dry, wet, foam = (lambda x, y, k=k: shore(x) + k - y for k in (-.75, 0, .16))
    high = lambda x, y: .16 * smooth(0, 1.4, dry(x, y)) + .06 * math.sin(x * 1.3 + y * .7) * math.sin(y * 1.1) * smooth(.3, 2, dry(x, y)) - .04
    gloom = lambda color: lambda x, y, d: mix(color, look.shadow, .5 * smooth(4.6, .6, math.hypot(x * .62, (y - 2.2) * 1.25)) + .16 * smooth(5, 12, abs(x)))
    put = lambda shape, x, y, turn=0, size=1, z=0.0: shape.copy().scale(size).turn(0, 0, turn).move(x, y, z)
    still = [put(things.palm(4.2, 1.1, 2), -7.6, 1.1, 20, 1.05), put(things.palm(3.9, 1.2, 5), 6.4, 1.5, 14, 1.05), put(things.palm(3.0, .8, 7), -9.6, -.4, 30),
             put(things.rock(2), 5.2, 1.7, 30, 1.1), put(things.rock(4), -5.4, 1.5, 200, .8), put(finds.castle(), -5.9, -1.3, 20, 1.3, .1), put(things.rock(3), 7.4, -1.4, 80, .7)]
    soil = land((-22, -14, 22, 5), .34, ((dry, gloom(look.sand)), (wet, gloom(look.wet)), (foam, gloom(look.foam))), high)
    shade(soil, still, None, 1.3, .85, 20)
    waves = lambda x, y, k: shore(x * .8 + k) + k * 1.7 + .22 * math.sin(x * 1.1 + k) - y
    ring = lambda k, w: lambda x, y: min(waves(x, y, k) + w, -waves(x, y, k))
    water = land((-30, -1, 30, 16), .45, ((ring(.45, .10), look.foam), (ring(1.3, .07), look.foam), (lambda x, y: waves(x, y, .9), lambda x, y, d: mix(look.sea, look.shallow, smooth(0, 1.4, d))),
                                         (lambda x, y: 1, lambda x, y, d: mix(look.sea, look.far, .6 * smooth(5, 16, y)))), lambda x, y: -.05)
    haze = lambda x, y, d: mix(mix(look.sea, look.far, .6 + .4 * smooth(16, 60, y)), look.sky[0], smooth(24, 60, y))
    sea = land((-90, 15.9, 90, 62), 6, ((lambda x, y: 1, haze),), lambda x, y: -.055)
    return join(soil, water, sea, *still)


def rows(colors):
    """Of a sky, from the horizon up."""
    return lambda z: next(mix(colors[i], colors[i + 1], smooth(0, 1, (z - a) / (b - a))) for i, (a, b) in enumerate(((0, 7), (7, 20), (20, 999))) if z < b)


def arc(k, wide=1.4):
    """A colour of the rainbow, from outside, round its own middle."""
    r = 27 - 1.35 * k
    points = [(s * math.cos(a), -.02 * k, s * math.sin(a)) for s in (r, r - wide) for a in np.linspace(0, math.pi, 49)]
    return Shape(points, [(i, i + 1, i + 50, i + 49) for i in range(48)], BOW[k])


def bow(k):
    return arc(k).paint(lambda x, y, z: mix(BOW[k], 'white', .12))


def clear_sky(look):
    """The blue that spreads over the sky when the storm breaks, with the sea's edge at its middle."""
    rings, sides, wide = 14, 48, 70
    points = [(0, 0, 0)] + [(wide * i / rings * math.cos(a), 0, wide * i / rings * math.sin(a)) for i in range(1, rings + 1) for a in np.linspace(0, math.tau, sides + 1)[:-1]]
    at = lambda i, k: 1 + (i - 1) * sides + k % sides
    faces = [(0, at(1, k), at(1, k + 1)) for k in range(sides)] + [(at(i, k), at(i + 1, k), at(i + 1, k + 1), at(i, k + 1)) for i in range(1, rings) for k in range(sides)]
    blue = rows(look.clear)
    return Shape(points, faces, look.clear[0]).paint(lambda x, y, z: blue(max(z, 0)))


def sky(look):
    """A wall behind the sea, with a pale rainbow that has lost its colours."""
    wide, high, step, far = 90, 66, 3, 61
    air = rows(look.sky)
    points = [(x, far, z) for z in range(-3, high + 1, step) for x in range(-wide, wide + 1, 15)]
    columns = 2 * wide // 15 + 1
    faces = [(i, i + 1, i + columns + 1, i + columns) for i in range(len(points) - columns) if (i + 1) % columns]
    wall = Shape(points, faces, look.sky[0]).paint(lambda x, y, z: air(max(z, 0)))
    pale = lambda x, y, z: mix(air(max(z, 0)), 'white', .16 * smooth(0, 4, z))
    return join(wall, *[arc(k).move(-4, far - .5, 0).paint(pale) for k in range(len(BOW))])


def clouds(look):
    places = ((-20, 22, 7.4, 3.4), (19, 22, 6.4, 3.6), (-27, 28, 2.4, 2.2), (26, 28, 3.8, 3.0), (14, 31, 3.3, 2.0), (-12.5, 17, 8.6, 2.6), (14, 17, 8.8, 2.6), (-40, 40, 9, 5), (40, 40, 8, 5))
    return join(*[puff(look, i, s).move(a, b, c) for i, (a, b, c, s) in enumerate(places)])


BODIES = dict(StormLayerCake=layer_cake, **{f'StormBow{7 - k}': lambda k=k: bow(k) for k in range(len(BOW))},
              **{name: lambda look=look: cupcake(*look) for name, look in CAKES.items()})
for time, colors in (('', DAY), ('Night', NIGHT)):
    BODIES['StormClear' + time] = lambda colors=colors: clear_sky(colors)
    for part in (beach, sky, clouds, swirl):
        BODIES[f'Storm{part.__name__.capitalize()}{time}'] = lambda part=part, colors=colors: part(colors)


def write_meal(of):
    clear()
    shape, places = meal(of)
    rig = skeleton('monster', places)
    export([rig, build(shape, 'StormMeal' + of, rig)], os.path.join(TARGET, f'StormMeal{of}.glb'))


def main(names):
    for name in names or [*BODIES, *BIBS]:
        if name in BIBS:
            write_meal(name)
            continue
        clear()
        body = build(BODIES[name](), name)
        for layer in list(body.data.uv_layers):
            body.data.uv_layers.remove(layer)
        export([body], os.path.join(TARGET, name + '.glb'))
        print(f'{name}: {sum(len(f.vertices) - 2 for f in body.data.polygons)} triangles', flush=True)


if __name__ == '__main__':
    main(sys.argv[sys.argv.index('--') + 1:] if '--' in sys.argv else [])
