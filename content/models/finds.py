"""What the player finds on the island: `blender -b -P finds.py` writes the bodies, a template for each, and where they
stand. `-- template` writes only the latter."""
import json
import os
import sys
import tempfile

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from ships import airship  # noqa: E402
from things import *  # noqa: E402,F403
from layout import *  # noqa: E402,F403

TARGET = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'bundles', 'island')


def shell():
    """It has opened, and a pearl lies in it."""
    def half(color, lift):
        ribs = 9
        edge = [(.34 * math.sin(a) * (1 + .05 * (i % 2)), .05 + .36 * math.cos(a) * (1 + .05 * (i % 2)))
                for i, a in enumerate(np.linspace(-1.9, 1.9, 2 * ribs + 1))]
        out = cushion([(0, -.16), *edge[::-1]], .10, color, .05)
        return out.paint(lambda x, y, z: mix(color, 'white', .55 * smooth(.1, .42, math.hypot(x, y + .1)) * (int(math.atan2(x, y + .18) * 9) % 2)))
    lower = half('flower', 0).turn(-4).move(0, 0, .02)
    upper = half('pink', 0).turn(52).move(0, .08, .13)
    return shade(lower + upper + ball((.085, .085, .085), (0, -.02, .17), 'ice', 10, 8), reach=.3)


def berries():
    """A basket full of them."""
    weave = lambda x, y, z: mix('wood', 'plank', .5 + .5 * ((int(z * 26) + int(math.atan2(x, y) * 5)) % 2))
    out = spin(((.24, 0), (.29, .12), (.33, .26), (.29, .27), (.26, .2)), 'plank', 18).paint(weave)
    out += tube([(.31 * math.cos(a), 0, .25 + .36 * math.sin(a)) for a in np.linspace(0, math.pi, 9)], .026, 'wood', 6, 12)
    r = np.random.RandomState(2)
    for i in range(17):
        a, d = i * 2.4, .25 * math.sqrt(i / 17)
        out += ball((.075,) * 3, (d * math.cos(a), d * math.sin(a), .30 - .3 * d + r.uniform(0, .02)), ('red', 'flower', 'red', 'scarf')[i % 4], 8, 6)
    out += [ball((.07, .035, .012), (x, y, .33), 'leaf', 6, 4) for x, y in ((.05, -.12), (-.12, .06))][0]
    return shade(out, reach=.3)


def hive():
    """Of straw, with the bees' door, on three legs."""
    body = spin(((.26, .30), (.36, .36), (.39, .50), (.35, .66), (.25, .80), (.11, .90), (.02, .93)), 'straw', 18)
    body.bend(lambda x, y, z: (x * (1 + .035 * math.sin(z * 62)), y * (1 + .035 * math.sin(z * 62)), z))
    body.paint(lambda x, y, z: mix('straw', 'stripe', .25 + .3 * (int(z * 17) % 2)))
    door = drape(patch(oval(0, .47, .085, .08, 12), 'line'), body.copy(), lift=.012)
    legs = [beam((.22 * math.cos(a), .22 * math.sin(a), .30), (.31 * math.cos(a), .31 * math.sin(a), 0), .035, 'trunk') for a in (.5, 2.6, 4.7)]
    return shade(join(body, door, cushion(oval(0, 0, .36, .36, 16), .05, 'plank', .02).move(0, 0, .28), *legs, flower('yellow', .42, -.12, .22, .07), flower('flower', -.42, -.05, .26, .07, 3)), reach=.4)


def chest():
    """Half sunk into the sand."""
    wood, band = 'wood', 'yellow'
    out = block(.72, .46, .30, wood, .04).fade('trunk', 'plank')
    lid = loft([np.array([(x, .24 * math.cos(a), .30 + .22 * math.sin(a)) for a in np.linspace(0, math.pi, 9)]) for x in (-.37, -.2, 0, .2, .37)], wood, (True, True))
    out += lid.paint(lambda x, y, z: mix('wood', 'plank', smooth(.3, .5, z)))
    for x in (-.25, .25):
        out += tube([(x, .25, .02), (x, .25, .30)] + [(x, .25 * math.cos(a), .305 + .225 * math.sin(a)) for a in np.linspace(0, math.pi, 8)] + [(x, -.25, .02)], .03, band, 5, 18, .5)
    out += block(.13, .06, .15, band, .03, (0, -.25, .22)) + ball((.025, .02, .03), (0, -.285, .30), 'line', 6, 5)
    sand = ball((.62, .42, .10), (.04, .05, .0), 'sand', 16, 6).wobble(.02, .4, 3)
    return shade(out.turn(-6, 8, 12).move(0, 0, -.04) + sand, reach=.4)


def bottle():
    """With a letter, washed ashore."""
    glass = spin(((.05, -.34), (.13, -.32), (.14, 0), (.12, .10), (.05, .20), (.045, .32), (.058, .33), (.058, .37), (.03, .375)), 'glass', 14)
    glass.paint(lambda x, y, z: mix('glass', 'white', .65 * smooth(.02, .12, x)))
    letter = tube([(0, 0, -.24), (0, 0, .06)], .072, 'cream', 8, 3).move(0, -.085)
    cork = spin(((.04, .33), (.045, .43), (.02, .44)), 'plank', 9)
    sand = ball((.34, .24, .07), (0, 0, 0), 'sand_wet', 14, 5).wobble(.015, .3, 5)
    return shade((glass + letter + cork).turn(62, 0, 34).move(0, 0, .13) + sand, reach=.3)


def bath():
    """Birds wash themselves in it."""
    out = spin(((.24, 0), (.22, .06), (.10, .12), (.085, .40), (.14, .48), (.36, .56), (.40, .63), (.36, .64), (.30, .59), (.02, .575)), 'stone', 20)
    out.fade('stone_deep', '#f3ece2')
    return shade(out + cushion(oval(0, 0, .33, .33, 18), .012, 'shallow', .004).move(0, 0, .60) + ball((.09, .16, .09), (.22, .2, .70), 'scarf', 9, 7) + ball((.07, .07, .07), (.20, .08, .80), 'scarf', 9, 7)
                 + ball((.02, .045, .018), (.19, -.0, .795), 'orange', 6, 4), reach=.4)


def log():
    """Hollow. Somebody keeps acorns in it."""
    rings = [np.array(oval(0, .22, r, r, 16)) for r in (.23, .25, .24, .17, .16)]
    deep = (.5, .1, -.5, -.5, -.2)
    out = loft([np.column_stack([ring[:, 0], np.full(16, y), ring[:, 1]]) for ring, y in zip(rings, deep)], 'trunk', (True, True))
    out.paint(lambda x, y, z: 'line' if math.hypot(x, z - .22) < .15 and y > -.4 else mix('plank', 'cream', .3) if y < -.48 else mix('trunk', 'wood', .5 + .5 * math.sin(math.atan2(x, z - .22) * 9)))
    nuts = []
    for x, y, t in ((-.08, -.56, 20), (.09, -.62, -30), (.01, -.76, 70), (.26, -.58, 10)):
        nut = ball((.05, .05, .07), (0, 0, .06), 'stripe', 8, 6) + ball((.058, .058, .032), (0, 0, .11), 'trunk', 8, 5)
        nuts.append(nut.turn(60, 0, t).move(x, y, .02))
    moss = [ball((s, s * 1.5, s * .5), (x, y, .45), 'bush', 8, 5).fade('leaf', 'grass_light') for x, y, s in ((.05, .1, .12), (-.08, .3, .09))]
    return shade(join(out, *nuts, *moss), reach=.35).turn(0, 0, 24)


def crystal():
    r = np.random.RandomState(5)
    out = ball((.36, .28, .14), (0, 0, .05), 'stone', 10, 6, 2.6).wobble(.02, .5, 2).fade('stone_deep', 'stone')
    for i, (x, y, high, lean, color) in enumerate(((0, 0, .62, 0, 'scarf'), (.15, -.05, .42, 24, 'glass'), (-.16, -.02, .46, -22, 'flower'), (.05, -.15, .28, 10, 'glass'), (-.06, -.14, .24, -14, 'scarf'))):
        w = .085 - .006 * i
        ring = lambda k, z: np.array([(w * k * math.cos(a), w * k * math.sin(a), z) for a in np.arange(6) * math.pi / 3 + i])
        gem = loft([ring(.8, 0), ring(1, high * .72), ring(.08, high)], color, (True, True))
        gem.paint(lambda x, y, z, c=color: mix(c, 'white', .25 + .5 * smooth(-.02, .08, x + y * .3) * smooth(0, .5, z)))
        out += gem.turn(0, lean, 0).move(x, y, .08)
    return shade(out, reach=.3, much=.6)


def castle():
    """Of sand."""
    tower = lambda x, y, r, high: (spin(((r * 1.12, 0), (r, high), (r * 1.15, high), (r * 1.15, high + .07), (r * .9, high + .07), (r * .9, high + .03), (.01, high + .03)), 'sand', 12).move(x, y))
    out = join(tower(-.24, -.16, .11, .30), tower(.24, -.16, .11, .30), tower(0, .16, .15, .46), block(.44, .07, .2, 'sand', .02, (0, -.16, 0)), block(.07, .34, .2, 'sand', .02, (-.2, 0, 0)), block(.07, .34, .2, 'sand', .02, (.2, 0, 0)))
    out.fade('sand_wet', '#fff0c8')
    out += board(arch(.13, .15, 5), .02, 'stripe').move(0, -.2)
    pole = tube([(0, .16, .46), (0, .16, .80)], .013, 'trunk', 4, 2, tips=False)
    flag = Shape([(0, .16, .79), (.19, .16, .73), (0, .16, .66)], [(0, 1, 2), (2, 1, 0)], 'red')
    bucket = spin(((.07, 0), (.095, .16), (.085, .16), (.06, .02)), 'scarf', 12).turn(0, 74, -30).move(.45, -.24, .08)
    return shade(join(out, pole, flag, bucket, ball((.5, .38, .04), color='sand_wet', sides=16, rows=5)), reach=.35)


def mushrooms():
    out = []
    for x, y, s, color, lean in ((0, 0, 1, 'red', 3), (.26, -.08, .66, 'red', 12), (-.24, -.04, .72, 'orange', -10), (.08, -.24, .42, 'orange', 6), (-.12, .22, .55, 'red', -6)):
        stem = spin(((.075, 0), (.06, .12), (.07, .26)), 'cream', 10)
        cap = spin(((.05, .22), (.21, .23), (.22, .27), (.17, .37), (.08, .43), (.01, .44)), color, 16).paint(lambda x, y, z, c=color: 'cream' if z < .235 else c)
        dots = [drape(patch(oval(px, pz, .035, .03, 8), 'white'), cap.copy(), lift=.012) for px, pz in ((0, .34), (.11, .29), (-.11, .30))]
        out.append(join(stem, cap, *dots).scale(s).turn(0, lean, 0).move(x, y))
    return shade(join(*out), reach=.3)


def nest():
    """On a stump, with three eggs."""
    r = np.random.RandomState(3)
    twigs = [tube([(.21 * math.cos(a), .21 * math.sin(a), .36 + h), (.235 * math.cos(a + .6), .235 * math.sin(a + .6), .37 + h), (.21 * math.cos(a + 1.2), .21 * math.sin(a + 1.2), .36 + h)], .022, ('wood', 'plank', 'stripe')[i % 3], 4, 4)
             for i, (a, h) in enumerate(zip(r.uniform(0, 6.3, 24), r.uniform(-.02, .09, 24)))]
    eggs = [ball((.062, .062, .08), (.07 * math.cos(a), .07 * math.sin(a), .42), c, 10, 7) for a, c in ((0, 'glass'), (2.1, 'ice'), (4.2, 'glass'))]
    return shade(join(stump(), cushion(oval(0, 0, .19, .19, 12), .05, 'plank', .02).move(0, 0, .33), *twigs, *eggs), reach=.3)


def honey():
    jar = spin(((.17, 0), (.23, .05), (.25, .2), (.22, .34), (.17, .38), (.19, .40), (.19, .44), (.14, .44)), 'stripe', 18)
    top = cushion(oval(0, 0, .15, .15, 14), .03, 'straw', .01).move(0, 0, .415)
    runs = drape(patch(curve([(-.16, .42), (.16, .42), (.14, .30), (.08, .34), (.03, .22), (-.04, .33), (-.10, .27)], 24, True), 'straw'), jar.copy(), lift=.014)
    label = drape(patch(oval(0, .13, .10, .07, 14), 'cream'), jar.copy(), lift=.012)
    spoon = beam((.02, .02, .42), (.16, .1, .72), .018, 'plank') + ball((.05, .05, .05), (.17, .11, .75), 'plank', 8, 6)
    return shade(join(jar.fade('wood', 'stripe'), top, runs, label, spoon), reach=.3)


def picnic():
    cloth = cushion([(-.55, -.42), (.55, -.42), (.55, .42), (-.55, .42)], .02, 'white', .01, 1)
    rows = [patch([(x, 0), (x + .13, 0), (x + .13, .1), (x, .1)], 'red') for x in ()]
    checks = join(*[Shape([(x, y, .026), (x + .157, y, .026), (x + .157, y + .14, .026), (x, y + .14, .026)], [(0, 1, 2, 3)], 'red')
                    for i, x in enumerate(np.linspace(-.55, .393, 7)) for j, y in enumerate(np.linspace(-.42, .28, 6)) if (i + j) % 2])
    basket = block(.42, .28, .2, 'plank', .05, (-.12, .12, .02)).fade('wood', 'plank') + block(.44, .3, .05, 'wood', .02, (-.12, .12, .21))
    basket += tube([(-.12 + .2 * math.cos(a), .12, .2 + .24 * math.sin(a)) for a in np.linspace(0, math.pi, 8)], .02, 'trunk', 5, 10)
    cake = spin(((.11, 0), (.13, .09), (.02, .10)), 'cream', 12).move(.28, -.1, .03) + ball((.04,) * 3, (.28, -.1, .15), 'red', 8, 6)
    apple = ball((.06,) * 3, (.1, -.24, .08), 'red', 9, 7) + ball((.055,) * 3, (-.02, -.27, .08), 'leaf', 9, 7)
    return shade(join(cloth, checks, basket, cake, apple, *rows), reach=.3)


def teapot():
    """On a tray, with two cups."""
    tray = cushion(oval(0, 0, .46, .32, 20), .05, 'wood', .02)
    pot = spin(((.10, .05), (.19, .11), (.21, .22), (.15, .32), (.07, .35)), 'leaf_deep', 18) + ball((.035,) * 3, (0, 0, .37), 'leaf_deep', 8, 6)
    pot += tube([(.17, 0, .18), (.28, 0, .24), (.33, 0, .33)], [.05, .032, .022], 'leaf_deep', 7, 6)
    pot += tube([(-.14, 0, .30), (-.10, 0, .47), (.10, 0, .47), (.14, 0, .30)], .018, 'plank', 5, 12)
    cups = [spin(((.045, .05), (.06, .14), (.05, .14), (.04, .11), (.005, .11)), 'cream', 10).move(x, -.18) for x in (-.16, .08)]
    return shade(join(tray, pot.move(0, .05), *cups), reach=.3)


def daruma():
    """It wants the player to do his best."""
    body = ball((.29, .27, .29), (0, 0, .28), 'red', 20, 14).bend(lambda x, y, z: (x, y, max(z, .0)))
    face_ = drape(patch(oval(0, .34, .17, .13, 20), 'cream', 2), body.copy(), lift=.010)
    onto = join(body, face_)
    eyes_ = [drape(patch(oval(x, .35, .052, .055, 12), 'white', 1), onto, lift=.006) for x in (-.075, .075)] + [drape(patch(oval(.075, .35, .026, .028, 10), 'line', 0), onto, lift=.014)]
    brows = [drape(patch(curve([(s * .02, .42), (s * .07, .455), (s * .13, .43), (s * .07, .43)], 12, True), 'line', 0), onto, lift=.012) for s in (-1, 1)]
    belly = drape(patch(curve([(-.05, .10), (0, .18), (.05, .10), (0, .12)], 12, True), 'yellow', 0), onto, lift=.012)
    return shade(join(body, face_, *eyes_, *brows, belly), reach=.3)


def koi():
    """A tub with two of them."""
    tub = spin(((.36, 0), (.42, .14), (.42, .28), (.38, .28), (.36, .2), (.02, .2)), 'wood', 24).paint(lambda x, y, z: 'yellow' if .09 < z < .13 and math.hypot(x, y) > .38 else mix('wood', 'plank', .5 + .5 * (int(math.atan2(y, x) * 3.8 + 20) % 2)))
    water = cushion(oval(0, 0, .37, .37, 20), .01, 'shallow', .003).move(0, 0, .22)
    fishes = [(ball((.05, .13, .02), (0, 0, .235), 'white', 9, 5).paint(lambda x, y, z: 'orange' if math.sin(y * 30 + x * 20) > .2 else 'white') + ball((.045, .04, .01), (0, .14, .235), 'orange', 6, 4)).turn(0, 0, a).move(x, y)
              for a, x, y in ((30, -.12, -.06), (200, .13, .09))]
    return shade(join(tub, water, *fishes, ball((.09, .08, .012), (.16, -.18, .235), 'leaf', 10, 4)), reach=.3)


def sweets():
    """Dumplings on sticks."""
    plate = spin(((.18, 0), (.30, .06), (.31, .08), (.27, .07), (.02, .04)), 'glass', 20)
    sticks = []
    for i, a in enumerate((-28, 0, 28)):
        stick = beam((0, -.30, 0), (0, .18, 0), .012, 'plank')
        stick += [ball((.062,) * 3, (0, y, 0), c, 9, 7) for y, c in ((-.02, 'pink'),)][0] + ball((.062,) * 3, (0, .09, 0), 'white', 9, 7) + ball((.062,) * 3, (0, .20, 0), 'grass_light', 9, 7)
        sticks.append(stick.turn(0, 0, a).move(0, -.03, .12 + .03 * (i == 1)))
    table = block(.62, .5, .16, 'red', .03, (0, 0, 0))
    return shade(join(table, plate.move(0, 0, .16), *[one.move(0, 0, .15) for one in sticks]), reach=.3)


def sack():
    """What the thief has put down."""
    cloth = lambda x, y, z: 'cream' if math.sin(x * 34) * math.sin(z * 34 + 1) * math.cos(y * 30) > .35 else 'leaf_deep'
    body = ball((.32, .29, .27), (0, 0, .24), 'leaf_deep', 22, 15).bend(lambda x, y, z: (x * (1 - .5 * smooth(.36, .5, z)), y * (1 - .5 * smooth(.36, .5, z)), max(z, 0))).paint(cloth)
    ties = [ball((.13, .05, .045), (s * .11, 0, .53), 'leaf_deep', 9, 6).turn(0, -s * 18) for s in (-1, 1)]
    loot = ball((.15, .045, .05), (.10, -.05, .58), 'scarf', 9, 6).turn(0, -50, 0) + ball((.05,) * 3, (-.30, -.26, .05), 'red', 8, 6) + ball((.05, .05, .06), (.36, -.20, .05), 'stripe', 8, 6)
    return shade(join(body, *ties, loot), reach=.3)


def pumpkin():
    def one(size, color):
        out = ball((.36, .36, .27), (0, 0, .25), color, 30, 12)
        out.bend(lambda x, y, z: (x * (1 - .09 * abs(math.cos(4 * math.atan2(y, x)))), y * (1 - .09 * abs(math.cos(4 * math.atan2(y, x)))), z - .05 * math.exp(-20 * (x * x + y * y)) * (z > .3)))
        out.paint(lambda x, y, z: mix(color, 'stripe', .65 * abs(math.cos(4 * math.atan2(y, x))) ** 6 + .25 * smooth(.25, 0, z)))
        return (out + tube([(0, 0, .44), (.02, 0, .53), (.09, .02, .58)], [.045, .032, .028], 'leaf_deep', 6, 4)).scale(size)
    vine = tube([(-.5, .2, .02), (-.2, .4, .03), (.3, .34, .03), (.6, .1, .02)], .022, 'leaf_deep', 5, 10)
    leaves = [ball((.15, .12, .02), (x, y, .08), 'leaf', 9, 4).turn(0, 10) for x, y in ((-.5, .22), (.62, .12), (.2, .44))]
    return shade(join(one(1, 'orange'), one(.6, 'orange').move(.46, -.16), one(.42, 'yellow').move(-.42, -.18), vine, *leaves), reach=.35)


# By the number of the tap event: its body, x, y, turn, size. Those of the second land are in the second area.
FINDS = {
    1: (shell, -7.2, -2.9, -6, 1.15), 2: (berries, -7.8, 3.4, 0, 1.1), 3: (hive, 6.9, -1.35, -10, 1.05), 4: (chest, 10.3, -2.0, -24, 1.2),
    5: (bottle, -10.4, -1.2, 0, 1.25), 6: (bath, -2.9, 6.1, 0, 1.1), 7: (log, -11.4, 8.6, 0, 1.25), 8: (crystal, 10.9, 9.3, 0, 1.25),
    9: (castle, 12.2, -.5, -18, 1.2), 10: (mushrooms, 3.0, 22.5, 0, 1.15), 11: (nest, -.3, 26.7, 0, 1.15), 12: (honey, 2.9, 26.5, 0, 1.15),
    13: (picnic, 6.8, 20.6, 14, 1.2), 14: (pumpkin, -8.7, 32.6, 0, 1.2),
    16: (teapot, 24.2, 23.4, 0, 1.2), 17: (daruma, 38.4, 16.0, 0, 1.1), 18: (koi, 41.2, 23.2, 0, 1.15), 19: (sweets, 48.8, 26.0, 0, 1.15), 20: (sack, 10.2, 21.3, 0, 1.1)}
NAMES = {4: 'TapEvent_Section'}                        # told of after an episode
SECRET = {20}                                          # not there before their time
# Monsters that come back: the body, its controller, x, y, turn, size, and where its mark is
STRAYS = {15: (('LizardShell', 'LizardMotion', 'IslandMonster0056', ['LizardStrikes', 'LizardHurts', 'MonsterFalls']), 11.9, 32.0, -12, 1.2)}


SHIP = (16.2, 30.2)                                    # where the airship of the expeditions hangs


def area_of(x, y):
    return 2 if x > 20 else 1 if y > 18 else 0


def write_template(name, tree):
    with open(os.path.join(TARGET, f'{name}.template'), 'w') as file:
        file.write(json.dumps([tree]).replace('{"Name": ', '\n{"Name": ').replace('[\n', '[', 1) + '\n')


def template():
    touch = lambda high, wide: {'BoxCollider': {'Center': [0, high / 2, 0], 'Size': [wide, high, wide]}, 'IslandItemColliderData': {'mAttr': 'TAP_EVENT'}}
    places = {0: {}, 1: {}, 2: {}}
    for number, (body, x, y, turn, size) in FINDS.items():
        name = f'Find{body.__name__.capitalize()}'
        address = NAMES.get(number, f'TapEvent{number:04}')
        write_template(address, {'Name': address, **touch(.9, 1.1), 'IslandTapEventController': {'IsSecret': True} if number in SECRET else {}, 'Children': [
            {'Name': 'Body', 'Transform': {'Angles': [0, -turn, 0], 'Scale': [size] * 3}, 'MeshRenderer': {'Mesh': name, 'Materials': ['Scenery']}}]})
        places[area_of(x, y)][number] = (x, y)
    for number, ((mesh, motion, kind, sounds), x, y, turn, size) in STRAYS.items():
        write_template(f'TapEvent{number:04}', {'Name': f'TapEvent{number:04}', **touch(1.6, 1.8), 'IslandTapEventController': {'ViewObject': './Body'}, 'Children': [
            {'Name': 'Body', 'Transform': {'Angles': [0, -turn, 0], 'Scale': [size] * 3}, 'SkinnedMeshRenderer': {'Mesh': mesh, 'Materials': ['FeltMonster']},
             'Animator': {'Controller': motion}, kind: {'Animator': '.', 'SE': sounds}}]})
        places[area_of(x, y)][number] = (x, y)
    spot = lambda number, x, y: {'Name': f'Event{number}', 'Transform': {'Position': [x, round(height(x, y), 3), y]}}
    unit = lambda area: {'Name': f'Area{area}', 'IslandTapEventUnit': {'TapEventUnitDict': {str(n): f'./Event{n}' for n in places[area]}},
                         'Children': [spot(n, *at) for n, at in places[area].items()]}
    write_template('IslandFinds', {'Name': 'IslandFinds', 'IslandTapEventManager': {'PerAreaDict': {str(a): f'./Area{a}' for a in places}},
                                   'Children': [unit(area) for area in places] + [
        {'Like': 'ExpeditionShip', 'Name': 'ExpeditionShip', 'Transform': {'Position': [SHIP[0], .3, SHIP[1]], 'Angles': [0, 30, 0]}}]})


if __name__ == '__main__':
    wanted = sys.argv[sys.argv.index('--') + 1:] if '--' in sys.argv else []
    for body, *_ in FINDS.values():
        name = f'Find{body.__name__.capitalize()}'
        if wanted and name not in wanted:
            continue
        clear()
        shape = body()
        export([build(shape, name)], os.path.join(TARGET, name + '.glb'))
        print(f'{name}: {shape.triangles()} triangles', flush=True)
    if not wanted or 'AirshipBlue' in wanted:
        clear()
        export([build(airship('scarf', False), 'AirshipBlue')], os.path.join(TARGET, 'AirshipBlue.glb'))
    if not wanted or 'template' in wanted:
        template()
    if 'sheet' in wanted:
        clear()
        for i, (body, *_) in enumerate(FINDS.values()):
            build(body().move(i % 5 * 1.5, -(i // 5) * 1.6), f'{i}')
        preview(os.path.join(tempfile.gettempdir(), 'finds.png'), (3, -1.6, .3), 8, size=(1500, 900), samples=8)
