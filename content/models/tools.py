"""What the cats of the island hold at their trades, and the small things that go with them: `blender -b -P tools.py`
writes them, and `-- PICTURE` shows them."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from wardrobe import *  # noqa: E402,F403
from things import arch, board  # noqa: E402
from pavilions import bench  # noqa: E402

BAMBOO, DARK = '#9cb864', '#7a5138'


def cup():
    body = spin(((.0, 0), (.045, 0), (.058, .03), (.062, .12), (.052, .12), (.045, .05), (0, .045)), 'white', 14)
    body.paint(lambda x, y, z: 'scarf' if .035 < z < .06 else None, crisp=True)
    return held(body.scale(1.35).move(0, -.02, -.03) + cushion(oval(0, -.02, .068, .068, 12), .02, 'leaf', .004).move(0, 0, .10))


def dumplings():
    stick = tube([(0, 0, -.08), (0, 0, .30)], .011, 'cream', 6, 4)
    return held(join(stick, *[ball(.058, (0, 0, .09 + .095 * i), color, 10, 7) for i, color in enumerate(('#a9cf7e', 'white', 'pink'))])).mirrored()


def staff():
    """Swung like a hammer."""
    stick = tube([(0, 0, -.34), (0, 0, .52)], .030, 'plank', 8, 10)
    stick.bands(10, lambda along: 'red' if along < .1 or along > .9 else DARK if .36 < along < .56 else None)
    return shade(stick, ground=None, reach=.1).turn(112).move(-.105, -.16, .05).bone('paw_R')


def pot():
    body = spin(((0, -.02), (.055, -.02), (.105, .05), (.115, .11), (.07, .17), (.055, .19), (.075, .215), (.055, .215), (.04, .19), (0, .17)), '#5d8fb0', 16)
    body.paint(lambda x, y, z: mix('#c98a5a', '#e0a878', z * 4) if z < .055 else 'white' if .085 < z < .10 else None, crisp=True)
    return held(body.scale(1.15))


def rod():
    """It points away from the cat when its paws do. Its line hangs where the cat fishes."""
    way = Vector((0, -.865, -.505))
    at = lambda far: tuple(way * far)
    pole = tube([at(-.14), at(.3), at(.75), at(1.15)], [.022, .018, .013, .006], BAMBOO, 7, 12)
    pole.bands(12, lambda along: DARK if along < .16 else mix(BAMBOO, '#5f7c3c', .4) if int(along * 12) % 3 == 2 else None)
    reel = ball((.035, .02, .035), at(.05), 'red', 8, 6)
    return shade(pole + reel, ground=None, reach=.1).move(-.105, -.13, .045).bone('paw_R')


def star_(size=.1):
    corners = [(r * math.sin(a), r * math.cos(a)) for r, a in ((size if i % 2 == 0 else size * .34, 2 * math.pi * i / 8) for i in range(8))]
    return cushion(corners[::-1], .022, '#7f8aa3', .008, 1, (), True) + cushion(oval(0, 0, size * .18, size * .18, 8), .012, 'ice', .003).move(0, 0, .02)


def throwing_star():
    return shade(star_(), ground=None, reach=.1).turn(90).move(0, 0, .10).turn(80).move(-.105, -.17, .05).bone('paw_R')


HELD = dict(hand_0029=rod, hand_0045=cup, hand_0146=dumplings, hand_0047=staff, hand_0083=pot, hand_0060=throwing_star)


# ---- beside them

def tray():
    plate = cushion(oblong(.52, .34, .06, 3), .035, 'red', .012, 1).paint(lambda x, y, z: DARK if z < .012 else None)
    stick = lambda y: join(tube([(-.2, y, .07), (.08, y, .07)], .008, 'cream', 5, 2), *[ball(.042, (-.13 + .075 * i, y, .075), c, 8, 6) for i, c in enumerate(('#a9cf7e', 'white', 'pink'))])
    tea = spin(((.0, 0), (.04, 0), (.055, .03), (.058, .1), (.048, .1), (.04, .04), (0, .04)), 'white', 12).move(.17, 0, .035) + cushion(oval(.17, 0, .047, .047, 10), .012, 'leaf', .003).move(0, 0, .11)
    return shade(join(plate, stick(-.07), stick(.04), tea), ground=None, reach=.1)


def star_box():
    box = block(.34, .22, .17, 'plank', .025).paint(lambda x, y, z: DARK if z < .03 else None, crisp=True)
    return shade(join(box, *[star_(.07).turn(70, 0, 40 * i).move(-.1 + .1 * i, 0, .19) for i in range(3)]), reach=.15)


def wooden_man():
    """To be hit, without a grudge."""
    trunk = tube([(0, 0, 0), (0, 0, 1.05)], [.15, .155], 'plank', 12, 6, tips=False) + ball((.19, .19, .17), (0, 0, 1.16), 'plank', 14, 9)
    arms = [tube([(0, -.05, z), (x, -.34, z + .05)], .035, 'wood', 7, 2) for x, z in ((-.24, .78), (.24, .78), (0, .5))]
    ropes = [tube([(.16 * math.cos(a), .16 * math.sin(a), z) for a in np.linspace(0, math.tau, 13)], .022, 'cream', 6, 13, tips=False) for z in (.30, .62, .94)]
    face = [ball((.028, .02, .036), (x, -.175, 1.2), 'eye', 8, 6) for x in (-.07, .07)] + [tube([(-.05, -.185, 1.11), (0, -.19, 1.095), (.05, -.185, 1.11)], .011, 'line', 5, 5)]
    foot = spin(((.30, 0), (.28, .07), (.18, .1), (0, .1)), 'stone', 12)
    return shade(join(trunk, *arms, *ropes, *face, foot), reach=.3)


def fish(size, color, belly, stripe=None):
    body = ball((.13, .07, .085), (0, 0, 0), color, 16, 10, 2.2).paint(lambda x, y, z: mix(belly, color, smooth(-.05, .02, z)) if not stripe or int((x + 1) * 22) % 3 else stripe)
    tail = cushion(curve([(0, -.01), (.08, -.075), (.10, 0), (.08, .075), (0, .01)], 12, True), .02, stripe or color, .006, 1, (), True).turn(90).move(.11)
    fin = cushion(curve([(-.05, 0), (.05, 0), (.045, .06), (0, .065)], 8, True), .016, stripe or color, .005, 1, (), True).turn(90).move(0, .008, .07)
    eyes = [ball((.016, .010, .018), (-.085, y, .02), 'eye', 7, 5) for y in (-.052, .052)]
    return shade(join(body, tail, fin, *eyes), ground=None, reach=.08).scale(size)


def shell():
    ridges = curve([(0, -.09), (.10, -.02), (.13, .07), (.07, .13), (0, .15), (-.07, .13), (-.13, .07), (-.10, -.02)], 20, True)
    half = cushion(ridges, .06, 'pink', .03, 2, (), True).paint(lambda x, y, z: 'cream' if int((math.atan2(x, y + .12) + 3) * 9) % 2 else None)
    return shade(half.turn(70), ground=None, reach=.08)


def float_():
    """On the water, below the end of its line."""
    line = tube([(0, 0, .05), (0, 0, 1.32)], .005, 'white', 4, 2)
    body = ball((.055, .055, .065), (0, 0, .02), 'white', 12, 9).paint(lambda x, y, z: 'red' if z > .02 else None, crisp=True)
    return join(body, line)


def mortar():
    """For rice cakes, with rice in it."""
    bowl = spin(((.26, 0), (.28, .1), (.20, .2), (.30, .5), (.33, .56), (.25, .56), (.2, .42), (0, .4)), 'plank', 16).paint(lambda x, y, z: 'wood' if .15 < z < .24 else None)
    return shade(join(bowl, ball((.21, .21, .12), (0, 0, .45), 'white', 12, 7)), reach=.3)


def fish_barrel():
    """Full to its rim."""
    staves = spin(((.30, 0), (.36, .18), (.36, .30), (.31, .46), (.27, .46), (.27, .38)), 'plank', 18).paint(lambda x, y, z: DARK if .08 < z < .13 or .34 < z < .39 and math.hypot(x, y) > .3 else None, crisp=True)
    return shade(join(staves, cushion(oval(0, 0, .28, .28, 18), .02, 'scarf', .005).move(0, 0, .40)), reach=.3)


def pestle():
    """Leans against its mortar."""
    head = tube([(-.2, 0, 0), (.2, 0, 0)], .115, 'plank', 12, 7)
    head.bands(7, lambda along: 'red' if .35 < along < .65 else None)
    whole = tube([(0, 0, 0), (0, 0, .95)], .032, 'wood', 8, 4) + head
    return shade(whole.turn(0, 28).move(0, 0, .12), reach=.2)


def paper_lanterns(lit):
    """Three on each of two poles."""
    out = []
    for x in (-2.95, 2.95):
        if not lit:
            out += [tube([(x, 0, 0), (x, 0, 2.5)], [.06, .045], DARK, 7, 3), tube([(x, 0, 2.42), (x - .5 * (x > 0) + .5 * (x < 0), 0, 2.42)], .035, DARK, 6, 2)]
        for k, color in enumerate(('red', 'white', 'red')):
            at = (x - (.42 if x > 0 else -.42), 0, 2.12 - .5 * k)
            size = .185 if lit else .175
            body = ball((size, size, size * 1.2), at, color, 12, 9, 2.3)
            out.append(body.paint(lambda a, b, c, color=color, z=at[2]: mix('#ffe9a0' if lit else '#b9a48f', '#ffb65f' if lit and color == 'red' else color, .45 if lit else .5)))
    return join(*out) if lit else shade(join(*out), reach=.3)


def sushi_table():
    top = cushion(oval(0, 0, .78, .78, 28), .07, 'plank', .02).paint(lambda x, y, z: DARK if math.hypot(x, y) > .70 else None).move(0, 0, .36)
    foot = spin(((.34, 0), (.3, .06), (.1, .12), (.1, .36)), DARK, 14)
    return shade(join(top, foot, cushion(oval(0, 0, .2, .2, 14), .05, 'red', .015).move(0, 0, .43)), reach=.35)


def sushi_plate(color, turn):
    """On its part of the table."""
    plate = cushion(oval(0, 0, .21, .21, 16), .03, 'white', .01).paint(lambda x, y, z: 'scarf' if math.hypot(x, y) > .17 else None)
    rolls = [ball((.075, .05, .045), (x, y, .07), 'white', 9, 6, 2.6) + ball((.085, .055, .03), (x, y, .11), color, 9, 5, 2.6) for x, y in ((-.08, .05), (.08, .05), (0, -.07))]
    return shade(join(plate, *rolls), ground=None, reach=.08).move(0, -.48, .43).turn(0, 0, turn)


def keep_door():
    """Hangs on its left side."""
    return shade(join(board(arch(.58, .84), .06, 'wood'), *[board(oblong(.52, .04, .01, 2), .08, DARK, .008).move(0, 0, z) for z in (.2, .55)], ball(.03, (.18, -.06, .38), 'yellow', 8, 6)).move(.29), ground=None, reach=.1)


BESIDE = dict(FishBarrel=fish_barrel, Mortar=mortar, Pestle=pestle, Bench=lambda: shade(bench(0, 0), reach=.3), PaperLanternsDark=lambda: paper_lanterns(False), PaperLanternsLit=lambda: paper_lanterns(True), SushiTableBody=sushi_table, KeepDoor=keep_door,
              **{f'SushiPlate{k + 1}Body': lambda k=k: sushi_plate(('orange', 'red', 'yellow')[k], 120 * k) for k in range(3)}, DumplingTray=tray, StarBox=star_box, WoodenMan=wooden_man, FishSmall=shell, FishNormal=lambda: fish(1.3, 'scarf', 'ice'),
              FishBig=lambda: fish(3.0, 'red', 'white', 'orange'), FishingFloat=float_)
ISLAND = os.path.join(cats.TARGET, '..', 'island')


if __name__ == '__main__':
    what = sys.argv[sys.argv.index('--') + 1:] if '--' in sys.argv else []
    clear()
    if what and what[0].endswith('.png'):
        kit.FINE = 1
        for k, make in enumerate([*HELD.values(), *BESIDE.values()]):
            build(make().move(k % 7 * .9, 0, -(k // 7) * 1.6), f'thing{k}')
        preview(what[0], (2.7, 0, -.5), 6.8, 14, 0, (1400, 700), 16, flat=True)
    else:
        for name, make in HELD.items():
            clear()
            write('Wear' + name[0].upper() + name[1:].replace('_', ''), make())
        for name, make in BESIDE.items():
            clear()
            export([build(make(), name)], os.path.join(ISLAND, name + '.glb'))
