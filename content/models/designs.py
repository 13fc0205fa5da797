"""What the player can build in place of the common houses and the common fountain. `blender -b -P designs.py -- icons`
takes the pictures from which the player chooses; `-- look` shows all of them."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from grove import *  # noqa: E402,F403
from houses import *  # noqa: E402,F403
from pavilions import *  # noqa: E402,F403
from park import park_slide  # noqa: E402
from post import post_office  # noqa: E402

SKY, ICE = '#7fb6dd', '#bfe3ee'


def round_wall(profile, color='cream'):
    wall = spin(profile, color, 18)
    high = profile[-1][1]
    return wall.paint(lambda x, y, z: mix(mix(color, 'sand_wet', .55), color, smooth(.1, .5 * high, z)))


def foot_of(radius):
    return spin(((radius + .1, 0), (radius + .12, .16), (radius + .03, .24)), 'stone', 18)


def cone(radius, low, high, color, deep, edge=.12):
    """A pointed roof whose rim bends up."""
    tall = high - low
    out = spin(((radius * .7, low), (radius + edge, low - .06), (radius + edge, low + .07), (radius * .72, low + tall * .3),
                (radius * .36, low + tall * .64), (.05, high)), color, 18)
    return out.paint(lambda x, y, z: mix(deep, color, smooth(low - .1, low + tall * .45, z)))


def line_on(points, onto, radius, color, way=(0, 0, -1)):
    """A soft rope laid on a surface."""
    start = np.array(curve(points, 9)) - np.array(way) * 3
    return tube(drape(Shape(start, []), onto, way, -.01).v, radius, color, 7, 9)


def pots(x, y):
    pot = spin(((.11, 0), (.16, .22), (.17, .25)), 'red', 9) + ball(.19, (0, 0, .40), 'bush', 9, 6).fade('bush', 'grass_light')
    return [pot.copy().move(side * x, y) for side in (-1, 1)]


def mushroom():
    wall = round_wall(((.98, .1), (1.08, .45), (1.0, 1.0), (.84, 1.6)))
    cap = spin(((.5, 1.42), (1.3, 1.34), (1.62, 1.44), (1.66, 1.62), (1.5, 2.02), (1.16, 2.4), (.66, 2.68), (.02, 2.8)), 'roof', 22)
    cap.paint(lambda x, y, z: mix('cream', 'sand', .4) if z < 1.43 else mix('roof_deep', 'roof', smooth(1.5, 2.2, z)))
    dots = [patch(oval(x, z, s, s, 12), 'white', 1) for x, z, s in
            ((-.95, 1.86, .19), (-.22, 1.78, .15), (.62, 1.82, .23), (-.55, 2.32, .22), (.28, 2.38, .17), (1.2, 2.1, .12))]
    dots = [drape(dot.move(0, -3), cap, lift=.02, dome=.03) for dot in dots]
    parts = [wall, foot_of(1.0), cap, *dots, door().scale(.95).move(0, -.98, .18), *pots(.66, -1.2),
             window(.2, round_=True, flowers=False).turn(0, 0, 52).move(.84, -.58, .95), window(.2, round_=True, flowers=False).turn(0, 0, -52).move(-.84, -.58, .95)]
    return shade(join(*parts), reach=.8)


def cat_house():
    """It looks like one of those who live there."""
    fur, deep = '#f2b469', '#d98d4a'
    wall = block(2.3, 2.1, 1.35, 'cream', .3, (0, 0, .1), (.2, .5, 1.0)).paint(lambda x, y, z: mix(mix('cream', 'sand_wet', .6), 'cream', smooth(.1, .8, z)))
    head = ball((1.52, 1.34, 1.02), (0, 0, 1.86), fur, 22, 14, 2.5).paint(lambda x, y, z: mix(mix(fur, 'cream', .75), fur, smooth(1.35, 1.8, z + .1 * abs(x))))
    stripes = [line_on([(x, -.1, 0), (x, -.5, 0), (x * .9, -.9 + abs(x) * .3, 0)], head, [.03, .09, .03], deep) for x in (-.34, 0, .34)]
    ears = []
    for side in (-1, 1):
        ear = loft([np.array([(r * math.cos(a), r * .45 * math.sin(a), z) for a in np.linspace(0, 2 * math.pi, 12, False)]) for r, z in
                    ((.44, 0), (.36, .25), (.22, .5), (.05, .72))], fur)
        inner = board([(-.2, .02), (.2, .02), (0, .5)], .03, 'flower').move(0, -.18, .06)
        ears.append((ear + inner).turn(6, 16 * side, 0).move(.86 * side, -.1, 2.46))
    face = [tube([(x - .19, -1.36, 1.95), (x, -1.40, 1.83), (x + .19, -1.36, 1.95)], .04, 'trunk', 6, 8) for x in (-.56, .56)]
    face += [ball((.11, .07, .08), (0, -1.38, 1.72), 'flower', 9, 6)]
    face += [tube([(0, -1.37, 1.66), (.1 * s, -1.37, 1.56), (.24 * s, -1.34, 1.62)], .026, 'trunk', 5, 6) for s in (-1, 1)]
    face += [tube([(.95 * s, -1.15, 1.72 - k * .14), (1.7 * s, -1.28, 1.78 - k * .26)], [.022, .008], 'white', 4, 3) for s in (-1, 1) for k in (0, 1)]
    tail = tube([(1.15, .8, .5), (1.75, .9, .55), (1.95, .75, 1.1), (1.7, .7, 1.5), (1.9, .65, 1.85)], [.18, .18, .17, .16, .12], fur, 10, 14)
    tail.paint(lambda x, y, z: deep if z > 1.62 else None)
    parts = [wall, block(2.5, 2.3, .24, 'stone'), head, *stripes, *ears, *face, tail, door().scale(.9).move(0, -1.04, .2), *pots(.75, -1.3)]
    return shade(join(*parts), reach=.8)


def bread_house():
    crust, light = '#c9813f', '#efbe78'
    wall = block(2.5, 2.2, 1.5, 'cream', .16, (0, 0, .1), (.2, .5, 1.0)).paint(lambda x, y, z: mix(mix('cream', 'sand_wet', .6), 'cream', smooth(.1, .8, z)))
    loaf = ball((1.62, 1.36, .86), (0, 0, 2.02), crust, 24, 12, 2.6).paint(lambda x, y, z: mix(light, crust, smooth(1.5, 2.2, z)))
    cuts = [line_on([(x - .16, -.95, 0), (x, -.35, 0), (x + .2, .3, 0)], loaf, [.04, .14, .04], light) for x in (-.95, -.35, .25, .85)]
    cloth = []
    for i in range(8):
        strip = block(.30, .72, .05, 'white' if i % 2 else 'red', .02).turn(24).move(-1.05 + .3 * i, -1.4, 1.36)
        cloth += [strip, ball((.148, .05, .09), (-1.05 + .3 * i, -1.72, 1.22), 'white' if i % 2 else 'red', 8, 5)]
    counter = block(.95, .4, .62, 'plank', .05, (.72, -1.32, 0)) + block(1.05, .5, .08, 'wood', .03, (.72, -1.32, .6))
    buns = [ball((.13, .11, .09), (.42 + .2 * i, -1.34, .74), crust, 9, 6).fade(light, crust) for i in range(4)]
    chimney = block(.4, .4, .9, 'stone', .07, (.8, .45, 2.5)) + block(.52, .52, .14, 'roof_deep', .05, (.8, .45, 3.34))
    parts = [wall, block(2.7, 2.4, .24, 'stone'), loaf, *cuts, *cloth, counter, *buns, chimney, door().scale(.92).move(-.5, -1.08, .2)]
    return shade(join(*parts), reach=.8)


def cake_house():
    pink, choc = '#f6b5bd', '#8a5a41'
    tiers = [round_wall(((1.28, .1), (1.34, .2), (1.34, 1.1), (1.2, 1.24))), round_wall(((.9, 1.1), (.92, 1.25), (.92, 1.95), (.8, 2.06)))]
    icing = []
    for radius, top, n, color in ((1.36, 1.26, 13, pink), (.94, 2.08, 9, 'white')):
        icing.append(spin(((radius + .03, top - .2), (radius + .07, top - .08), (radius, top + .05), (radius * .6, top + .1), (.02, top + .1)), color, 24))
        for i in range(n):
            a, long = 2 * math.pi * (i + .5) / n, (.2, .34, .26)[i % 3]
            icing.append(ball((.14, .12, long), ((radius + .01) * math.cos(a), (radius + .01) * math.sin(a), top - .16 - long * .3), color, 8, 6))
    berries = []
    for i in range(8):
        a = 2 * math.pi * i / 8 + .2
        berry = ball((.12, .12, .15), (1.13 * math.cos(a), 1.13 * math.sin(a), 1.46), 'red', 9, 6) + spin(((.09, 1.56), (.02, 1.62)), 'leaf', 7).move(1.13 * math.cos(a), 1.13 * math.sin(a))
        berries.append(berry)
    top = ball((.27, .27, .32), (0, 0, 2.48), 'red', 12, 8) + spin(((.2, 2.70), (.04, 2.8), (.03, 2.98)), 'leaf', 8)
    parts = [*tiers, foot_of(1.3), *icing, *berries, top, door().scale(.86).move(0, -1.29, .2).paint(lambda x, y, z: None),
             *[window(.16, round_=True, flowers=False).turn(0, 0, a).move(.9 * math.sin(math.radians(a)), -.9 * math.cos(math.radians(a)), 1.62) for a in (-38, 38)],
             *[ball((.07, .07, .07), (x, -1.5, .12), choc, 7, 5) for x in (-.62, .62)], *pots(.8, -1.42)]
    return shade(join(*parts), reach=.8)


def tower_house():
    """For somebody who works with fire: stone, and a wide chimney."""
    wall = round_wall(((.96, .1), (1.0, .4), (.92, 1.6), (.9, 2.25)), '#d9d2cb')
    r = np.random.RandomState(4)
    stones = [drape(patch(oblong(.26, .15, .05), mix('stone', 'stone_deep', r.uniform(.1, .7)), 1).move(x, -3, z), wall, lift=.02, dome=.015)
              for x, z in ((-.6, .6), (.62, .5), (-.62, 1.3), (.55, 1.65), (.2, 1.95), (-.3, 2.06), (.66, 1.15), (-.45, 1.72))]
    annex = block(1.15, 1.5, 1.0, '#d9d2cb', .1, (.98, .1, .1)) + block(1.3, 1.7, .16, 'scarf', .06, (1.0, .1, 1.08)).turn(0, 5)
    chimney = block(.5, .5, 1.5, 'stone', .08, (1.25, .35, .9)) + block(.64, .64, .16, 'stone_deep', .05, (1.25, .35, 2.36))
    ring = spin(((.98, 2.12), (1.04, 2.18), (1.04, 2.3), (.9, 2.34)), 'stone', 18)
    parts = [wall, *stones, foot_of(.98), annex, chimney, ring, cone(1.0, 2.34, 3.6, 'scarf', 'deep'), ball(.09, (0, 0, 3.66), 'yellow', 8, 6),
             door().scale(.95).move(0, -.92, .2), window(.18, round_=True, flowers=False).move(0, -.86, 1.85), *pots(.7, -1.1)]
    return shade(join(*parts), reach=.8)


def windmill():
    wall = round_wall(((1.12, .1), (1.14, .3), (.94, 1.4), (.74, 2.4)))
    hub = (0, -.98, 2.3)
    sails = []
    for i in range(4):
        wing = beam((0, 0, 0), (0, 0, 1.5), .04, 'trunk') + board(oblong(.46, 1.02, .05), .03, 'white').move(.26, -.02, .92)
        wing += join(*[beam((.03, -.05, z), (.49, -.05, z), .016, 'wood') for z in (.5, .78, 1.06, 1.34)])
        sails.append(wing.turn(0, 90 * i + 22).move(*hub))
    parts = [wall, foot_of(1.12), cone(.86, 2.4, 3.25, 'roof', 'roof_deep'), beam((0, -.5, 2.3), (0, -1.05, 2.3), .09, 'wood'), ball(.12, (0, -1.06, 2.3), 'yellow', 9, 6), *sails,
             door().move(0, -1.06, .2), window(.19, round_=True, flowers=False).turn(0, 0, 50).move(.78, -.66, 1.05), window(.19, round_=True, flowers=False).turn(0, 0, -50).move(-.78, -.66, 1.05), *pots(.75, -1.26)]
    return shade(join(*parts), reach=.8)


def tree_house():
    trunk = spin(((1.25, 0), (.98, .2), (.86, .7), (.84, 1.3), (1.0, 1.8)), 'wood', 16).wobble(.03, .6, 3)
    trunk.paint(lambda x, y, z: mix('trunk', 'wood', .5 + .5 * math.sin(9 * math.atan2(y, x) + z)))
    crown = [ball((s, s * .95, s * .82), (x, y, z), 'bush', 14, 9).wobble(.04, .6, i).fade('leaf_deep' if z < 2.2 else 'bush', 'grass_light')
             for i, (x, y, z, s) in enumerate(((0, .1, 2.55, 1.15), (-1.05, .05, 2.05, .72), (1.05, .1, 2.1, .74), (.1, -.62, 2.1, .68), (0, .8, 2.1, .7)))]
    fruit = [ball(.1, spot, 'red', 8, 6) for spot in ((-.9, -.62, 2.2), (.82, -.6, 2.42), (.1, -1.22, 2.3), (-.4, -.85, 2.95), (.5, -.75, 3.02))]
    lookout = block(.9, .5, .1, 'plank', .03, (.62, -.98, 1.28)) + join(*[beam((x, -1.2, 1.32), (x, -1.2, 1.62), .03) for x in (.22, .5, .78, 1.04)]) + beam((.2, -1.2, 1.64), (1.06, -1.2, 1.64), .035)
    parts = [trunk, *crown, *fruit, lookout, door().scale(.95).move(-.1, -.82, .1), window(.17, round_=True, flowers=False).turn(0, 0, -52).move(-.66, -.52, 1.1), *pots(.72, -1.15)]
    return shade(join(*parts), reach=.8)


def castle():
    parts = [block(1.7, 1.7, 1.7, 'cream', .1, (0, .1, .1), (.3, .9)).paint(lambda x, y, z: mix(mix('cream', 'sand_wet', .6), 'cream', smooth(.1, .8, z))), block(2.6, 2.1, .24, 'stone')]
    parts += [block(.28, .24, .26, 'cream', .04, (x, -.68, 1.78)) for x in (-.42, 0, .42)]
    for x, y, high, r in ((-1.0, -.45, 2.0, .44), (1.0, -.45, 2.0, .44), (.0, .45, 2.75, .56)):
        tower = round_wall(((r, .1), (r * 1.02, .4), (r * .94, high - .15), (r * 1.1, high)))
        tower += cone(r * 1.1, high, high + r * 2.4, '#c68ad0', '#9a62ad', .09) + beam((0, 0, high + r * 2.3), (0, 0, high + r * 2.4 + .34), .018, 'wood')
        tower += board([(0, 0), (.34, .1), (0, .2)], .02, 'yellow').move(.01, 0, high + r * 2.4 + .12) + window(.12, round_=True, flowers=False).move(0, -r * .93, high - .55)
        parts.append(tower.move(x, y))
    parts += [door().scale(1.05).move(0, -.72, .2), cushion(oblong(1.1, .56, .16), .13, 'stone', .05).move(0, -1.15)]
    return shade(join(*parts), reach=.8)


# ---- fountains: the basin is that of the common one

def basin():
    ring = spin(((1.2, 0), (1.22, .16), (1.27, .37), (1.22, .46), (.98, .46), (.95, .12)), 'stone', 22)
    return ring.fade(mix('stone', 'stone_deep', .5), '#f3ece2') + spin(((.42, .1), (.40, .42), (.46, .52), (.40, .58), (.02, .58)), '#f3ece2', 14).fade('stone', '#f3ece2')


def cat_fountain():
    stone = '#f3ece2'
    body = ball((.27, .26, .36), (0, .02, .9), stone, 14, 9) + ball((.26, .23, .22), (0, -.06, 1.36), stone, 14, 9)
    for side in (-1, 1):
        body += spin(((.10, 0), (.02, .2)), stone, 8).turn(0, 14 * side).move(.15 * side, -.04, 1.50)
        body += ball((.08, .12, .06), (.12 * side, -.24, .62), stone, 8, 5) + tube([(.13 * side, -.2, .98), (.13 * side, -.25, .62)], .07, stone, 8, 4)
    body += tube([(.15, .2, .64), (.42, .1, .66), (.36, -.14, .64)], [.07, .065, .05], stone, 8, 8)
    face = [ball((.025, .02, .03), (x, -.275, 1.40), 'trunk', 6, 4) for x in (-.09, .09)] + [ball((.025, .02, .018), (0, -.29, 1.34), 'flower', 6, 4)]
    return shade(basin() + body.fade('stone', stone) + join(*face), reach=.5)


def fish_fountain():
    fish = ball((.2, .27, .5), (0, 0, .1), SKY, 14, 10).bend(lambda x, y, z: (x, y + .5 * (z - .1) ** 2, z)).fade('scarf', ICE)
    fin = board([(-.34, 0), (0, .16), (.34, 0), (.22, .34), (0, .26), (-.22, .34)], .07, 'scarf', .03)
    fish += fin.turn(180).move(0, .18, -.3) + join(*[board([(0, 0), (.24, .1), (.06, .26)], .05, 'scarf', .02).turn(0, 0, 0 if s > 0 else 180).move(.16 * s, 0, .05) for s in (-1, 1)])
    fish += join(*[ball((.03, .05, .05), (.15 * s, -.12, .38), 'trunk', 7, 5) for s in (-1, 1)]) + spin(((.09, .52), (.12, .6), (.07, .62)), 'flower', 9)
    return shade(basin() + fish.move(0, 0, .92), reach=.5)


# By the number of the design: what stands there, and how it is called in the game's content
DESIGNS = {
    70001: ('House', house), 70002: ('HouseCat', cat_house), 70003: ('HouseBread', bread_house),
    70004: ('Fountain', fountain), 70005: ('FountainFish', fish_fountain), 70006: ('FountainCat', cat_fountain),
    70007: ('House', house), 70008: ('HouseMushroom', mushroom), 70009: ('HouseTree', tree_house),
    70010: ('House', house), 70011: ('HouseTower', tower_house), 70012: ('HouseMill', windmill),
    70013: ('Stage', stage), 70014: ('Grill', grill), 70015: ('ParkSlide', park_slide), 70016: ('PostOffice', post_office),
    **{70020 + i: (name, FAIR_BODIES[name]) for i, name in enumerate(HALLS)},
    80000: ('HouseBlue', lambda: house(roof=('scarf', 'deep'))), 80001: ('HouseCake', cake_house), 80002: ('FlowerBed', flower_bed), 80003: ('Cherry', cherry),
    80004: ('Parasol', parasol), 80005: ('HouseCastle', castle),
}


def icon(path, shape, has_water):
    clear()
    if has_water:
        shape = shape + spin(((.97, .32), (.5, .33), (.02, .33)), mix('shallow', 'sea', .35), 24)
    body = build(shape, 'icon')
    down, around = 22, -24
    turn = np.array((Euler((math.radians(90 - down), 0, math.radians(around)))).to_matrix())
    seen = shape.v @ turn
    low, high = seen.min(0), seen.max(0)
    preview(path, turn @ ((low + high) / 2), (high - low)[:2].max() * 1.05, down, around, (256, 256), 24, flat=True, cut_out=True)
    bpy.data.objects.remove(body)


if __name__ == '__main__':
    what = sys.argv[sys.argv.index('--') + 1:]
    if what[0] == 'icons':
        folder = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'bundles', 'island', 'BuildingIcons.atlas')
        for number, (name, make) in DESIGNS.items():
            if len(what) < 2 or str(number) in what:
                icon(os.path.join(folder, f'BuildingIcon_{number}.png'), make(), 'Fountain' in name)
    else:
        clear()
        made = {name: make for name, make in DESIGNS.values()}
        for i, make in enumerate(made.values()):
            build(make().move(i % 7 * 3.9, -(i // 7) * 7.4, 0), f'body{i}')
        preview(what[1], (11.7, -3.2, 1), 29, 30, 0, (1800, 860), 16)
