"""What stands on the third land: wooden halls under wide roofs, stalls, and a keep. `blender -b -P pavilions.py -- PICTURE` shows all of it."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from things import *  # noqa: E402,F403

PAPER, DARK, SLATE, SLATE_DEEP, CHERRY = '#fff1d2', '#7a5138', '#7d93b5', '#5b6f92', '#ffc2d6'


def roof(wide, deep, low, high, color='roof', dark='roof_deep', over=.42, top=.34):
    """Four sides that swing up towards the corners. Top: how long its ridge is, as a share."""
    ring = lambda k, z, r=.12: np.column_stack([oblong(wide * (top + (1 - top) * k) + 2 * over * k, deep * k + 2 * over * k + .16, r, 4), np.full(16, z)])
    rise, rows = high - low, 6
    line = lambda k: float(np.interp(k, (.06, .16, .44, .72, 1), (high, low + rise * .9, low + rise * .55, low + rise * .26, low + .06)))
    ends, loops = np.linspace(1, .06, rows + 1), [ring(.82, low + .02), ring(1, low)]
    for a, b in zip(ends, ends[1:]):                                 # each row of tiles lies over the one below it
        loops += [ring(a + .02, line(a) + .05), ring(b, line(b))]
    out = loft(loops, color)
    a, b = wide / 2 + over, deep / 2 + over
    out.bend(lambda x, y, z: (x, y, z + .30 * max(0, abs(x) / a * abs(y) / b - .35)))
    out.paint(lambda x, y, z: mix(dark, '#4d3a36', .25) if z < low + .01 and abs(x) < a * .8 else mix(mix(dark, color, .55), color, smooth(low - .05, low + rise * .6, z)))
    for c in (c for i, c in enumerate(out.c[:32 * (rows + 1)]) if i >= 32 and i // 16 % 2 == 0):
        c[:] = [mix(c[0], 'white', .12)] * 2 + [mix(c[2], dark, .4)] * 2
    ridge = wide * top + .18
    rib = tube([(-ridge / 2, 0, high + .06), (0, 0, high + .02), (ridge / 2, 0, high + .06)], [.11, .085, .11], dark, 7, 7)
    ribs = [tube([(sx * ridge * .46, 0, high), (sx * (wide * .42 + .1), sy * deep * .3, low + rise * .42), (sx * a * .98, sy * b * .98, low + .27)],
                 [.05, .055, .075], dark, 6, 7) for sx in (-1, 1) for sy in (-1, 1)]
    return join(out, rib, *ribs)


def walls(wide, deep, high, color=PAPER, wood=DARK, at=.22, front=True):
    """White walls between dark posts, with a step before them."""
    inner = block(wide - .1, deep - .1, high, color, .05, (0, 0, at), (.3, .8)).paint(lambda x, y, z: mix(mix(color, 'sand_wet', .5), color, smooth(at, at + .5, z)))
    posts = [tube([(x, y, at), (x, y, at + high)], .075, wood, 6, 2) for x in (-wide / 2, 0 if wide > 3 else wide / 2, wide / 2) for y in (-deep / 2, deep / 2)]
    beams = [block(wide + .14, .09, .1, wood, .03, (0, y, z)) for y in (-deep / 2, deep / 2) for z in (at + high * .66, at + high - .12)]
    beams += [block(.09, deep + .1, .1, wood, .03, (x, 0, z)) for x in (-wide / 2, wide / 2) for z in (at + high * .66, at + high - .12)]
    floor = block(wide + .5, deep + .55, at, 'stone', .05)
    step = block(1.2, .4, at * .55, 'stone', .05, (0, -deep / 2 - .4, 0))
    return join(inner, *posts, *beams, floor, *([step] if front else []))


def screen(wide, high, x, y, z, wood=DARK):
    """A sliding door of paper."""
    bars = [board(oblong(.03, high, .01, 2), .1, wood, .006).move(k * wide / 3, 0, high / 2) for k in (-1.5, -.5, .5, 1.5)]
    bars += [board(oblong(wide, .03, .01, 2), .1, wood, .006).move(0, 0, high * k) for k in (.03, .35, .67, .98)]
    return join(board(oblong(wide, high, .02, 2), .07, '#fff8e6', .01).move(0, 0, high / 2).glow(), *bars).move(x, y, z)


def curtain(wide, x, y, z, color='red', parts=3):
    """Hangs over a door, and moves in no wind."""
    one = wide / parts
    pieces = [board(oblong(one * .93, .42, .04, 2), .035, color, .012).turn(0, 0, (-1) ** k * 3).move((k - (parts - 1) / 2) * one, 0, -.24) for k in range(parts)]
    mark = board(oval(0, 0, .12, .12, 12), .03, 'white', .008).move(0, -.03, -.24)
    return join(tube([(-wide / 2 - .08, 0, 0), (wide / 2 + .08, 0, 0)], .028, DARK, 5, 2), *pieces, mark).move(x, y, z)


def paper_light(x, y, z, color='red', size=.15):
    body = ball((size, size, size * 1.25), (x, y, z), color, 10, 7, 2.3).paint(lambda a, b, c: mix(color, '#ffe9a0', .5 * smooth(size, 0, abs(c - z)))).glow()
    caps = [cushion(oval(0, 0, size * .55, size * .55, 8), .04, DARK, .01).move(x, y, z + k) for k in (size * 1.15, -size * 1.35)]
    return join(body, *caps)


def aged(shape, seed=1, lean=.05):
    """As the cats find it."""
    r, (x0, y0, _), (x1, y1, top) = np.random.RandomState(seed), shape.v.min(0), shape.v.max(0)
    shape.w.clear()                                        # nobody is at home
    shape.tint('#9b8f7d', .52).bend(lambda x, y, z: (x + lean * z, y - lean * .4 * z, z * (1 - .05 * smooth(0, x1, x)) - .06 * math.sin(2.2 * x + seed) * smooth(.6, top, z)))
    weeds = []
    for k in range(6):
        a, s = k * math.tau / 6 + r.uniform(-.3, .3), r.uniform(.2, .34)
        weeds.append(ball((s, s * .9, s * 1.05), ((x1 - x0) / 2 * .92 * math.cos(a), (y0 + y1) / 2 + (y1 - y0) / 2 * .92 * math.sin(a), s * .6), 'bush', 8, 6)
                     .wobble(.03, .3, seed + k).fade('leaf_deep', '#93a95a'))
    planks = [block(.9, .14, .06, '#a08d78', .02).turn(0, 0, turn).move(x, y0 + .1, .05) for x, turn in ((-.7, 20), (.5, -35))]
    return join(shape, *weeds, *planks)


def bench(x, y, turn=0):
    legs = [block(.08, .3, .22, DARK, .02, (k, 0, 0)) for k in (-.42, .42)]
    return join(*legs, block(1.1, .42, .07, 'plank', .02, (0, 0, .22)), block(.8, .44, .05, 'red', .02, (0, 0, .27))).turn(0, 0, turn).move(x, y)


def tea_house():
    parts = [walls(2.9, 2.0, 1.35), roof(2.9, 2.0, 1.5, 2.55, '#7cb37a', '#4f8a5d'), curtain(1.3, 0, -1.12, 1.5, 'leaf_deep'),
             screen(.8, 1.0, -.95, -1.02, .25), screen(.8, 1.0, .95, -1.02, .25), bench(-.95, -1.55), bench(.95, -1.55),
             paper_light(-1.55, -1.15, 1.25), paper_light(1.55, -1.15, 1.25)]
    cup = spin(((.1, 0), (.15, .05), (.17, .26), (.13, .26), (.1, .08)), 'white', 12) + cushion(oval(0, 0, .13, .13, 10), .02, 'leaf', .005).move(0, 0, .22)
    return join(*parts, cup.scale(1.7).move(0, -.55, 2.3))


def dojo():
    sign = board(oblong(.95, .3, .03, 2), .06, 'plank', .015).move(0, -1.25, 1.62)
    marks = [tube([(x, -1.33, 1.54), (x + .1, -1.33, 1.7)], .02, DARK, 4, 2) for x in (-.3, -.05, .2)]
    rack = [tube([(x, -1.3, .25), (x + .05, -1.22, 1.25)], .03, 'plank', 5, 2) for x in (1.05, 1.2, 1.35)]
    return join(walls(3.3, 2.2, 1.3, '#f6e6c4'), roof(3.3, 2.2, 1.48, 2.7, SLATE, SLATE_DEEP, top=.5), screen(1.2, 1.05, 0, -1.12, .24), sign, *marks, *rack)


def bath_house():
    """Behind a pool between rocks."""
    house_ = join(walls(2.5, 1.4, 1.25), roof(2.5, 1.4, 1.42, 2.35, 'scarf', '#2f86b5'), curtain(1.2, 0, -.82, 1.42, 'scarf')).move(0, .75)
    pool = cushion(oval(0, 0, 1.35, .85, 22), .13, mix('shallow', 'sea', .25), .03).paint(lambda x, y, z: mix('sea', 'foam', .35 + .3 * math.sin(5 * x + 3 * y)) if z > .1 else None)
    rim = [ball((.2, .17, .17), (1.45 * math.cos(a), .95 * math.sin(a), .08), 'stone', 8, 6, 2.6).wobble(.015, .3, i).fade('stone_deep', '#ece5de')
           for i, a in enumerate(2 * math.pi * k / 15 for k in range(15))]
    tub = spin(((.15, 0), (.18, .2), (.16, .2), (.14, .05)), 'plank', 10).move(1.75, -.55)
    return join(house_, join(pool, *rim).move(0, -.95), tub, paper_light(-1.3, -.2, 1.2, 'orange'))


def drum_tower():
    posts = [tube([(1.15 * a, 1.15 * b + .2, 0), (.95 * a, .95 * b + .2, 2.3)], .09, 'red', 7, 2) for a in (-1, 1) for b in (-1, 1)]
    deck_ = block(2.3, 2.3, .12, 'plank', .03, (0, .2, 1.05))
    cloth = []
    for k in range(4):
        strip = join(*[board(oblong(.235, .62, .01, 2), .03, 'white' if i % 2 else 'red', .006).move((i - 4) * .245, -1.14, .72) for i in range(9)])
        cloth.append(strip.turn(0, 0, 90 * k).move(0, .2))
    barrel = spin(((.34, -.42), (.4, -.3), (.46, 0), (.4, .3), (.34, .42)), 'wood', 16).paint(lambda x, y, z: 'cream' if abs(z) > .41 else 'red' if abs(z) > .28 else None)
    barrel.turn(90).move(0, .1, 1.72)
    lights = [paper_light(x, -.95, 2.15, c, .13) for x, c in ((-.75, 'red'), (-.25, 'white'), (.25, 'red'), (.75, 'white'))]
    return join(*posts, deck_, *cloth, barrel, block(.7, .5, .2, DARK, .04, (0, .1, 1.15)), roof(1.9, 1.9, 2.35, 3.25, 'red', '#c94f43', .35).move(0, .2), *lights)


def awning(wide, deep, low, high, colors):
    """A striped roof that falls to the front."""
    n = 8
    strips = [block(wide / n, deep * 1.08, .07, colors[i % 2], .02, ((i - n / 2 + .5) * wide / n, 0, 0)) for i in range(n)]
    fringe = [board(oval(0, 0, wide / n / 2, .12, 10), .04, colors[i % 2], .01).move((i - n / 2 + .5) * wide / n, -deep * .53, 0) for i in range(n)]
    slope = math.degrees(math.atan2(high - low, deep))
    return join(*strips, *fringe).turn(slope).move(0, 0, (low + high) / 2)


def stall(colors, counter=DARK):
    posts = [tube([(x, y, 0), (x, y, z)], .06, DARK, 6, 2) for x in (-1.25, 1.25) for y, z in ((-.7, 1.55), (.75, 1.95))]
    wood = [block(.31, .5, .68, mix('plank', 'wood', .12 + .2 * (i % 2)), .03, ((i - 3.5) * .312, -.55, 0)) for i in range(8)]
    cloth = [board(rounded([(-.16, -.15 - .06 * (i % 2)), (.16, -.15 - .06 * (i % 2)), (.16, .16), (-.16, .16)], .09), .05, colors[(i + 1) % 2], .015).move((i - 3.5) * .325, -.82, .56) for i in range(8)]
    return [*posts, awning(2.9, 1.9, 1.55, 2.0, colors), *wood, *cloth, block(2.65, .62, .08, counter, .03, (0, -.55, .68))]


def cat_mask(x, z, color, y=.62):
    face = ball((.19, .06, .17), (x, y, z), color, 12, 8)
    ears = [board([(-.07, 0), (.07, 0), (.02 * s, .13)], .05, color, .012).move(x + .11 * s, y, z + .11) for s in (-1, 1)]
    marks = [ball((.03, .02, .022), (x + .07 * s, y - .06, z + .02), 'red' if color == 'white' else DARK, 6, 4) for s in (-1, 1)]
    return join(face, *ears, *marks, ball((.022, .02, .018), (x, y - .065, z - .04), 'nose', 6, 4))


def mask_stall():
    back = block(2.5, .08, 1.25, 'plank', .03, (0, .7, .55))
    colors = ('white', 'orange', 'pink', 'yellow', 'scarf', 'white', 'red', 'grey')
    masks = [cat_mask((i % 4 - 1.5) * .58, 1.42 - .45 * (i // 4), color) for i, color in enumerate(colors)]
    wheels = [tube([(x, -.55, .76), (x, -.55, 1.1)], .012, 'plank', 4, 2) + ball((.13, .03, .13), (x, -.57, 1.15), c, 6, 5) for x, c in ((-.95, 'red'), (-.7, 'yellow'), (.85, 'scarf'))]
    sign = cat_mask(0, 0, 'white', 0).scale(3.1).turn(-12).move(0, -.35, 2.35)
    return join(*stall(('red', 'white')), back, *masks, *wheels, sign)


def jar(color, size=1.0, tall=1.0):
    return spin(((.11, 0), (.17, .12), (.19, .24), (.13, .37), (.09, .42), (.12, .47), (.085, .47)), color, 12).scale(size, size, size * tall)


def jars():
    return shade(join(jar('roof', 1.25), jar('scarf').move(.42, -.1), jar('yellow', .8, .8).move(.2, -.36), jar('plank', 1.05).move(-.4, -.12)), reach=.4)


def pottery():
    kiln = ball((.85, .8, .95), (.0, 0, .35), '#d9a06c', 16, 10, 2.2).fade('#b57a4d', '#f0c391')
    mouth = board(arch(.5, .55), .09, '#4a352c').move(0, -.82, .1)
    glow = board(arch(.34, .4), .1, '#ff9c4a').move(0, -.83, .1).glow()
    chimney = spin(((.16, 1.1), (.14, 1.75), (.18, 1.85), (.12, 1.85)), '#b57a4d', 10)
    kiln = join(kiln, mouth, glow, chimney).move(1.05, .1)
    shelf = [block(1.5, .34, .06, 'plank', .02, (-.95, -.62, z)) for z in (.32, .82)] + [block(.07, .34, 1.15, DARK, .02, (x, -.62, 0)) for x in (-1.7, -.2)]
    goods = [jar(c, .62).move(x, -.66, z) for x, z, c in ((-1.45, .38, 'roof'), (-1.1, .38, 'white'), (-.75, .38, 'scarf'), (-.45, .38, 'yellow'),
                                                          (-1.4, .88, 'leaf'), (-.95, .88, 'orange'), (-.5, .88, 'pink'))]
    return join(walls(1.9, 1.2, 1.3, '#f3dcb4', front=False).move(-.95, .45), roof(1.9, 1.2, 1.48, 2.3, 'straw', '#c79a3c').move(-.95, .45), kiln, *shelf, *goods)


def big_fish(color='roof', size=1.0):
    body = ball((.5, .16, .24), (0, 0, 0), color, 14, 9).paint(lambda x, y, z: mix('white', color, smooth(-.12, .08, z)))
    tail = board([(.42, 0), (.8, -.24), (.7, 0), (.8, .24)], .06, color, .015)
    fin = board([(-.1, .18), (.2, .2), (.16, .38)], .05, color, .012)
    eyes = [ball((.05, .03, .05), (-.33, s * .135, .06), 'white', 7, 5) + ball((.026, .02, .026), (-.34, s * .16, .06), 'eye', 6, 4) for s in (-1, 1)]
    return join(body, tail, fin, *eyes).scale(size)


def fishing_hut():
    net = [tube([(1.25 + k * .16, -1.0, 1.25), (1.3 + k * .16, -1.05, .65), (1.22 + k * .16, -1.1, .1)], .014, 'cream', 4, 5) for k in range(6)]
    net += [tube([(1.2, -1.04, z), (1.65, -1.05, z - .08), (2.1, -1.04, z)], .014, 'cream', 4, 5) for z in (1.05, .8, .55, .3)]
    rods = [tube([(-1.2 - k * .14, -1.05, 0), (-1.15 - k * .14, -.9, 1.4)], .02, 'plank', 5, 2) for k in range(3)]
    return join(walls(2.2, 1.7, 1.25, '#dfeef0', 'scarf'), roof(2.2, 1.7, 1.42, 2.4, 'scarf', '#2f86b5'), screen(.9, 1.0, 0, -.86, .24), *net, *rods,
                tube([(1.2, -1.0, 1.25), (2.1, -1.0, 1.25)], .03, DARK, 5, 2), big_fish('orange', .8).turn(-30).move(0, -1.02, 2.0))


def sushi_bar():
    def piece(x, color):
        return ball((.13, .085, .07), (x, -.62, .82), 'white', 9, 6, 2.6) + ball((.145, .09, .045), (x, -.62, .89), color, 9, 5, 2.6)
    stools = [spin(((.14, 0), (.12, .3), (.17, .34), (.02, .38)), 'red', 10).move(x, -1.3) for x in (-.9, 0, .9)]
    food = [piece(x, c) for x, c in ((-.95, 'orange'), (-.6, 'red'), (-.25, 'yellow'), (.2, 'orange'), (.55, 'red'), (.95, 'pink'))]
    return join(*stall(('scarf', 'white')), *food, *stools, block(2.5, .08, 1.1, 'plank', .03, (0, .72, .55)), big_fish('roof', 1.25).move(0, -.15, 2.32),
                curtain(1.9, 0, -.98, 1.46, 'scarf', 5), paper_light(-1.35, -1.0, 1.2), paper_light(1.35, -1.0, 1.2))


def target(x, y, high=1.0):
    rings = [board(oval(0, 0, r, r, 16), .06 + .02 * k, c, .01) for k, (r, c) in enumerate(((.34, 'cream'), (.26, 'red'), (.17, 'cream'), (.08, 'red')))]
    return join(*rings).move(x, y, high) + tube([(x - .2, y + .1, 0), (x, y, high)], .03, DARK, 5, 2) + tube([(x + .2, y + .1, 0), (x, y, high)], .03, DARK, 5, 2)


def ninja_dojo():
    violet, deep_violet = '#8673b8', '#5d4c8f'
    star_ = board([(r * math.cos(a), r * math.sin(a)) for i in range(8) for r, a in [((.34, .12)[i % 2], math.pi * i / 4)]], .07, 'grey', .015).turn(-45).move(0, -1.17, 1.93)
    return join(walls(2.7, 1.9, 1.3, '#d8d2e4', '#4f4468'), roof(2.7, 1.9, 1.46, 2.6, violet, deep_violet), screen(1.0, 1.0, 0, -.97, .24, '#4f4468'), star_,
                target(-1.75, -.85), target(1.75, -.85, .9))


def keep():
    parts = [block(3.0, 2.5, .75, 'stone', .16).paint(lambda x, y, z: mix('stone_deep', 'stone', .5 + .5 * math.sin(7 * x + 9 * z) * math.cos(6 * y)))]
    for k, (wide, deep, z, high) in enumerate(((2.5, 2.0, .75, .85), (1.8, 1.45, 1.85, .7), (1.15, .95, 2.75, .6))):
        parts.append(walls(wide, deep, high, 'white', '#57667f', 0, False).move(0, 0, z))
        parts.append(roof(wide, deep, z + high, z + high + (.5, .45, .75)[k], SLATE, SLATE_DEEP, .34 - .05 * k, .5))
        parts += [board(oblong(.2, .26, .03, 2), .05, '#57667f', .01).move(x, -deep / 2 - .02, z + high * .45).glow() for x in ((-.8, -.4, .4, .8), (-.5, .5), (0,))[k]]
    parts += [big_fish('yellow', .38).turn(0, 55 * s, 0 if s < 0 else 180).move(.36 * s, 0, 4.2) for s in (-1, 1)]
    parts += [board(arch(.75, .95), .1, DARK).move(0, -1.27, .0), board(arch(.58, .84), .12, '#3a2a24').move(0, -1.27, .0)]       # its door moves
    return join(*parts)


def gate():
    """Red, with a small place behind it where somebody welcomes the guests."""
    posts = [tube([(1.15 * s, -.5, 0), (1.05 * s, -.5, 2.3)], .12, 'red', 9, 2) + spin(((.2, 0), (.19, .22), (.13, .26)), DARK, 10).move(1.15 * s, -.5) for s in (-1, 1)]
    top = tube([(-1.75, -.5, 2.58), (-.8, -.5, 2.42), (0, -.5, 2.39), (.8, -.5, 2.42), (1.75, -.5, 2.58)], .13, 'red', 8, 11)
    cap = tube([(-1.85, -.5, 2.74), (-.8, -.5, 2.56), (0, -.5, 2.53), (.8, -.5, 2.56), (1.85, -.5, 2.74)], [.1, .09, .09, .1], SLATE_DEEP, 8, 11)
    sign = board(oblong(.36, .5, .03, 2), .07, 'yellow', .015).move(0, -.52, 2.12)
    floor = block(2.6, 1.7, .2, 'plank', .05, (0, .75, 0))
    return join(*posts, top, cap, tube([(-1.3, -.5, 1.92), (1.3, -.5, 1.92)], .085, 'red', 7, 2), sign, floor, roof(2.1, 1.2, 1.55, 2.2, 'red', '#c94f43', .3).move(0, .9),
                *[tube([(x, y, .2), (x, y, 1.6)], .07, 'red', 6, 2) for x in (-1, 1) for y in (.4, 1.35)], paper_light(-.7, .35, 1.35, 'yellow'), paper_light(.7, .35, 1.35, 'yellow'))


def garden():
    water = cushion(oval(0, 0, 1.3, .8, 22), .09, 'shallow', .03).paint(lambda x, y, z: mix('sea', 'foam', .3 + .25 * math.sin(4 * x + 5 * y)) if z > .07 else None)
    rim = [ball((.17, .15, .14), (1.38 * math.cos(a), .9 * math.sin(a), .06), 'stone', 8, 5, 2.6).wobble(.015, .3, i).fade('stone_deep', '#ece5de') for i, a in enumerate(2 * math.pi * k / 14 for k in range(14))]
    arc = [(t, 0, .18 + .42 * math.cos(t * 1.15)) for t in np.linspace(-1.25, 1.25, 8)]
    span = [block(.3, .62, .07, 'red', .02).turn(0, -math.degrees(math.atan(-.42 * 1.15 * math.sin(t * 1.15)))).move(t, 0, z) for t, _, z in arc]
    rails = [tube([(t, s * .32, z + .34) for t, _, z in arc], .035, 'red', 6, 10) for s in (-1, 1)]
    pavilion = join(*[tube([(.75 * a, .75 * b, 0), (.75 * a, .75 * b, 1.5)], .07, DARK, 6, 2) for a in (-1, 1) for b in (-1, 1)], block(1.9, 1.9, .16, 'plank', .04),
                    roof(1.5, 1.5, 1.45, 2.35, '#7cb37a', '#4f8a5d', .3, .08)).move(0, .85)
    lilies = [cushion(oval(x, y, .14, .12, 9), .02, 'leaf', .005).move(0, 0, .09) + ball((.05, .05, .045), (x, y, .14), 'flower', 6, 4) for x, y in ((-.8, -.25), (.75, .3), (.2, -.45))]
    return join(join(water, *rim, *span, *rails, *lilies).move(0, -1.05), pavilion)


def library():
    books = []
    for k in range(11):
        color, high = ('red', 'scarf', 'yellow', 'leaf', 'flower', 'orange')[k % 6], .3 + .05 * (k * 7 % 4)
        books.append(block(.13, .3, high, color, .015, ((k - 5) * .15 + .02 * (k > 6), -.1, 2.62)).turn(0, 0, 0))
    open_book = join(*[board([(0, 0), (.52 * s, .1), (.52 * s, .56), (0, .44)][::s], .05, 'white', .01) for s in (-1, 1)]).turn(-42).move(0, -1.28, 1.82)
    return join(walls(3.1, 2.0, 1.4, '#f7e3c8'), roof(3.1, 2.0, 1.58, 2.55, 'orange', '#d98a3e', top=.5), screen(1.0, 1.05, 0, -1.02, .24), open_book, *books,
                *[board(oblong(.5, .6, .03, 2), .08, 'glass', .01).move(x, -1.0, .95).glow() for x in (-1.05, 1.05)])


def observatory():
    wall = spin(((1.12, 0), (1.1, .25), (1.0, .3), (.96, 1.5), (1.1, 1.56), (1.1, 1.7)), 'cream', 20).paint(lambda x, y, z: 'stone' if z < .27 else mix('sand_wet', 'cream', smooth(.2, 1, z)))
    night = '#5a6fb0'
    dome = ball((1.06, 1.06, 1.0), (0, 0, 1.68), night, 20, 10).drop(lambda middle, normal: middle[2] < 1.6).paint(lambda x, y, z: mix(night, '#8fa4dd', smooth(1.7, 2.7, z)))
    slit = tube([(0, -1.02, 1.85), (0, -.82, 2.4), (0, -.3, 2.7)], .19, '#35406e', 7, 8, .3)
    scope = tube([(0, -.35, 2.15), (0, -1.1, 2.75), (0, -1.55, 3.1)], [.16, .18, .24], 'yellow', 10, 5)
    stars = [ball((.05, .05, .05), (1.07 * math.sin(a) * math.cos(b), -1.07 * math.cos(a) * math.cos(b), 1.68 + 1.01 * math.sin(b)), 'yellow', 5, 4).glow()
             for a, b in ((.6, .3), (1.0, .7), (-.7, .45), (-1.1, .2), (-.45, .95), (.5, .9))]
    return join(wall, dome, slit, scope, *stars, board(arch(.62, .98), .1, DARK).move(0, -1.02, .1), board(arch(.48, .88), .13, night).move(0, -1.02, .1))


def kite_house():
    def kite(x, y, z, color, size):
        body = board([(0, -.5), (.36, .1), (0, .42), (-.36, .1)], .05, color, .012) + tube([(0, -.04, -.5), (0, -.04, .42)], .02, 'white', 4, 2) + tube([(-.36, -.04, .1), (.36, -.04, .1)], .02, 'white', 4, 2)
        tail = tube([(0, 0, -.5), (.1, 0, -.75), (-.08, 0, -.95), (.08, 0, -1.15)], .018, 'white', 4, 7)
        bows = [ball((.07, .02, .03), (dx, 0, dz), color, 5, 4) for dx, dz in ((.09, -.72), (-.07, -.95), (.07, -1.14))]
        return join(body, tail, *bows).scale(size).turn(-14, 0, 0).move(x, y, z)
    poles = [tube([(x, y, .2), (x * 1.02, y, z - .2)], .025, 'plank', 5, 2) for x, y, z in ((-1.64, .2, 3.0), (1.66, .4, 3.35))]
    return join(walls(2.2, 1.7, 1.2, '#e9f3dc', 'leaf_deep'), roof(2.2, 1.7, 1.38, 2.3, 'leaf', 'leaf_deep'), screen(.9, .95, 0, -.87, .24, 'leaf_deep'), *poles,
                kite(-1.67, .1, 3.15, 'red', .95), kite(1.7, .3, 3.5, 'scarf', 1.05), kite(0, -1.15, 1.82, 'yellow', .62))


def toy_shop():
    cubes = [block(.5, .5, .5, c, .07, at).turn(0, 0, 0) for c, at in (('red', (-1.35, -1.2, 0)), ('yellow', (-.95, -1.45, 0)), ('scarf', (-1.15, -1.3, .5)))]
    ball_ = ball(.34, (1.25, -1.3, .34), 'red', 14, 9).paint(lambda x, y, z: 'white' if int((math.atan2(y + 1.3, x - 1.25) + math.pi) / math.tau * 6) % 2 else None)
    bear = [ball((.33, .27, .3), (0, 0, .3), 'plank', 12, 8), ball((.27, .23, .24), (0, -.03, .74), 'plank', 12, 8)]
    bear += [ball((.09, .06, .09), (.2 * s, 0, .93), 'plank', 7, 5) for s in (-1, 1)] + [ball((.1, .08, .14), (.29 * s, -.14, .3), 'plank', 7, 5) for s in (-1, 1)]
    bear += [ball((.1, .06, .075), (0, -.25, .68), 'cream', 8, 5), ball((.03, .03, .025), (0, -.31, .71), 'eye', 6, 4)] + [ball(.026, (.1 * s, -.25, .79), 'eye', 5, 4) for s in (-1, 1)]
    return join(walls(2.5, 1.9, 1.35, '#ffe3ea', '#d9718f'), roof(2.5, 1.9, 1.52, 2.5, 'flower', '#d9718f', top=.42), screen(.95, 1.0, 0, -.97, .24, '#d9718f'), *cubes, ball_,
                join(*bear).scale(1.25).move(0, -.5, 2.2), curtain(1.2, 0, -1.08, 1.55, 'scarf'))


SPIRAL_TURNS = [(a, 2.45 - 2.25 * k / 14) for k, a in enumerate(np.linspace(math.radians(90), math.radians(90 + 540), 15))]
SPIRAL = [(1.22 * math.cos(a), 1.22 * math.sin(a), z) for a, z in SPIRAL_TURNS] + [(.35, -1.55, .17), (1.1, -1.75, .15)]


def slide_tower():
    """Six corners, and a slide that winds around them."""
    legs = [tube([(.85 * math.cos(a), .85 * math.sin(a), 0), (.75 * math.cos(a), .75 * math.sin(a), 3.0)], .085, 'wood', 7, 2) for a in (math.tau * k / 6 for k in range(6))]
    floors = [spin(((.86, z), (.9, z + .05), (.86, z + .12), (.02, z + .12)), 'plank', 6) for z in (1.35, 2.25)]
    cone_ = spin(((.4, 3.0), (1.2, 2.9), (1.22, 3.02), (.6, 3.5), (.05, 4.0)), 'red', 12).paint(lambda x, y, z: 'cream' if int((math.atan2(y, x) + math.pi) / math.tau * 12) % 2 else 'red', True)
    turns = SPIRAL_TURNS
    line = SPIRAL
    rails = [[(r * math.cos(a), r * math.sin(a), z + .15) for a, z in turns] for r in (.96, 1.5)]
    return join(*legs, *floors, cone_, tube(line, .3, 'shallow', 8, 40, .2), *[tube(rail, .06, 'yellow', 6, 34) for rail in rails], ball(.13, (0, 0, 4.05), 'yellow', 8, 6))


def ice_stall():
    cone_ = spin(((.02, 0), (.26, .72), (.3, .76), (.02, .76)), 'plank', 12).paint(lambda x, y, z: mix('plank', 'orange', .3 + .3 * (int(z * 12) % 2)))
    scoops = [ball((.32, .32, .28), (0, 0, .9), 'flower', 12, 8), ball((.28, .28, .25), (0, 0, 1.24), '#fff6c9', 12, 8), ball((.22, .22, .2), (0, 0, 1.54), '#a5e3cf', 12, 8), ball(.07, (0, 0, 1.78), 'red', 7, 5)]
    tubs = [cushion(oval(x, -.55, .17, .17, 12), .06, c, .02).move(0, 0, .76) for x, c in ((-.9, 'flower'), (-.45, '#fff6c9'), (0, '#a5e3cf'), (.45, 'orange'), (.9, 'plank'))]
    return join(*stall(('#9fe0d2', 'white'), 'white'), *tubs, join(cone_, *scoops).scale(.95).move(0, -.1, 1.75), paper_light(-1.35, -1.0, 1.2, 'flower'), paper_light(1.35, -1.0, 1.2, '#9fe0d2'))


def lighthouse():
    stripes = [(.82 - .06 * k, .34 + .72 * k + edge) for k in range(5) for edge in (-.004, .004)]
    tower = spin(((1.0, 0), (.98, .3), *stripes[1:-1], (.78, 3.26), (.78, 3.36)), 'white', 22).paint(
        lambda x, y, z: 'stone' if z < .32 else ('red' if int((z - .34) / .72) % 2 == 0 else 'white') if z < 3.21 else DARK, True)
    rail = [tube([(.72 * math.cos(a), .72 * math.sin(a), 3.36), (.72 * math.cos(a), .72 * math.sin(a), 3.62)], .022, DARK, 4, 2) for a in (math.tau * k / 9 for k in range(9))]
    ring = tube([(.72 * math.cos(a), .72 * math.sin(a), 3.62) for a in np.linspace(0, math.tau, 13)], .025, DARK, 5, 26)
    lamp_ = ball((.36, .36, .34), (0, 0, 3.7), '#ffe9a0', 12, 8, 2.6).glow()
    cap = spin(((.2, 3.96), (.56, 3.98), (.56, 4.06), (.24, 4.36), (.04, 4.6)), 'red', 16)
    return join(tower, *rail, ring, lamp_, cap, ball(.09, (0, 0, 4.62), 'yellow', 7, 5), board(arch(.6, .95), .1, DARK).move(0, -.9, .1), board(arch(.46, .85), .13, 'scarf').move(0, -.9, .1),
                *[board(oval(0, 0, .13, .13, 10), .08, 'glass', .012).move(0, -.76 + .08 * k, 1.55 + .85 * k).glow() for k in range(2)])


def parasol():
    shade_ = spin(((.02, 1.68), (.72, 1.42), (.74, 1.46), (.60, 1.56), (.3, 1.7), (.02, 1.8)), 'red', 16).paint(
        lambda x, y, z: 'white' if math.hypot(x, y) > .6 else 'cream' if int((math.atan2(y, x) + math.pi) / math.tau * 16) % 2 else 'red', True)
    return shade(join(shade_, tube([(0, 0, 0), (0, 0, 1.75)], .035, 'plank', 6, 2), bench(.0, -.1)), reach=.5)


def lantern():
    """Of stone, with a light in it."""
    out = join(spin(((.24, 0), (.22, .1), (.1, .16), (.085, .62), (.2, .7), (.2, .76)), 'stone', 8), spin(((.3, 1.08), (.33, 1.12), (.16, 1.26), (.05, 1.34), (.02, 1.42)), 'stone_deep', 8),
               *[block(.05, .05, .34, 'stone', .015, (.13 * a, .13 * b, .75)) for a in (-1, 1) for b in (-1, 1)])
    return shade(out, reach=.35) + ball((.1, .1, .12), (0, 0, .92), '#ffe9a0', 8, 6).glow()


def bamboo():
    r, stalks = np.random.RandomState(3), []
    for k in range(7):
        x, y, high, lean = r.uniform(-.5, .5), r.uniform(-.35, .35), r.uniform(2.1, 3.0), r.uniform(-.2, .2)
        stalk = tube([(x, y, 0), (x + lean * .4, y, high * .55), (x + lean, y, high)], [.055, .05, .03], 'leaf', 6, 9)
        stalks.append(stalk.paint(lambda a, b, c: mix('leaf_deep', '#b9d67a', .35 + .5 * (int(c * 4.2 + .15) % 2))))
        for j in range(4):
            z, a = high * (.55 + .13 * j), r.uniform(0, math.tau)
            leaf = tube([(0, 0, 0), (.28, 0, .05), (.55, 0, -.1)], [.02, .075, .01], 'leaf', 5, 4, .3).fade('leaf', 'grass_light')
            stalks.append(leaf.turn(0, 0, math.degrees(a)).move(x + lean * z / high, y, z))
    return shade(join(*stalks), reach=.6)


def cherry(seed=5):
    """In bloom all year."""
    r = np.random.RandomState(seed)
    trunk = tube([(0, 0, -.05), (.08, 0, .55), (-.04, .03, 1.15)], [.18, .13, .1], 'trunk', 7, 5, tips=False)
    arms = [tube([(0, 0, .9), (x * .5, y, 1.25), (x, y, 1.55)], [.08, .06, .04], 'trunk', 5, 4) for x, y in ((.5, .1), (-.5, -.05))]
    crown = [ball((s, s * .95, s * .78), (x, y, z), CHERRY, 14, 9).wobble(.025, .7, seed + i)
             for i, (x, y, z, s) in enumerate(((0, 0, 1.85, .66), (.58, .05, 1.55, .46), (-.58, -.02, 1.6, .48), (.08, -.38, 1.52, .42), (-.1, .4, 1.6, .4)))]
    crown = join(*crown).paint(lambda x, y, z: mix(mix('flower', CHERRY, .45), '#fff0f4', smooth(1.2, 2.35, z)))
    petals = [cushion(oval(r.uniform(-.9, .9), r.uniform(-.9, .5), .05, .035, 5), .015, CHERRY, .004) for _ in range(9)]
    return shade(join(trunk, *arms, crown, *petals), reach=.7)


HALLS = dict(TeaHouse=tea_house, Dojo=dojo, BathHouse=bath_house, DrumTower=drum_tower, MaskStall=mask_stall, Pottery=pottery, FishingHut=fishing_hut, SushiBar=sushi_bar,
             NinjaDojo=ninja_dojo, Keep=keep, Gate=gate, Garden=garden, Library=library, Observatory=observatory, KiteHouse=kite_house, ToyShop=toy_shop,
             SlideTower=slide_tower, IceStall=ice_stall, Lighthouse=lighthouse)
FAIR_BODIES = dict(Parasol=parasol, Lantern=lantern, Bamboo=bamboo, Cherry=cherry, Jars=jars)
for number, (name, make) in enumerate(HALLS.items()):
    FAIR_BODIES[name] = lambda make=make: shade(make(), reach=.7)
    FAIR_BODIES[f'{name}Old'] = lambda make=make, number=number: shade(aged(make(), number + 1), reach=.7)

if __name__ == '__main__':
    what = sys.argv[sys.argv.index('--') + 1:]
    clear()
    for i, name in enumerate(what[1:] or FAIR_BODIES):
        x, y = i % 8, i // 8
        build(FAIR_BODIES[name]().move(x * 4.6, -y * 5.4, 0), name)
    rows = (len(what[1:] or FAIR_BODIES) + 7) // 8
    preview(what[0], (16.1, -2.7 * (rows - 1), 1), 39, 32, 0, (1900, 300 + 260 * rows), 12)
