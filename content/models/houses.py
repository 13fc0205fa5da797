"""The houses of the village, as the cats find them, while they build, and when somebody lives there."""
from things import *  # noqa: F401,F403

WIDE, DEEP, HIGH, SLOPE = 2.7, 2.4, 1.55, 41          # walls, and the angle of the roof
FRONT, PEAK = -DEEP / 2, WIDE / 2 * math.tan(math.radians(SLOPE))
TOP, EAVES = HIGH + .10 + PEAK, .42


def window(size, glass='glass', round_=False, boarded=False, flowers=True):
    shape = oval(0, 0, size, size, 14) if round_ else oblong(size * 2, size * 2.1, .09)
    pane = board(inset(shape, .065), .10, glass, .01)
    out = board(shape, .09, 'trunk') + (pane if boarded else pane.glow())
    out += board(oblong(size * 2, .04, .01, 2), .115, 'trunk', .007) + board(oblong(.04, size * 2, .01, 2), .115, 'trunk', .007)
    if boarded:
        for tilt in (24, -17):
            out += board(oblong(size * 2.6, .12, .04, 2), .15, 'plank', .025).turn(0, tilt)
    elif flowers:
        out += block(size * 2.2, .20, .15, 'plank', .04, (0, -.14, -size - .16))
        out += ball((size, .09, .07), (0, -.14, -size - .02), 'leaf', 8, 4)
        for i, color in enumerate(('flower', 'yellow', 'white', 'flower')):
            out += ball((.085, .08, .075), ((i - 1.5) * size * .5, -.16, -size + .03), color, 7, 5)
    return out


def door():
    out = board(arch(.86, 1.20), .10, 'trunk') + board(arch(.66, 1.08), .15, 'wood')
    for x in (-.11, .11):
        out += board(oblong(.016, .94, .006, 2), .158, 'trunk', .004).move(x, 0, .51)
    return out + ball(.045, (.20, -.17, .52), 'yellow', 6, 5)


def tiles(row, side, red, deep_red, old):
    """One row of the roof, from the eaves (0) up, every tile a little different."""
    step, depth, n = (WIDE / 2 + EAVES) / math.cos(math.radians(SLOPE)) / 5, DEEP + .42, 7
    section = np.array([(0, 0), (step * 1.22, 0), (step * 1.22, .09), (.07, .135), (0, .09)])
    cuts = [depth * (i + k) / n for i in range(n) for k in (0, .22, .5, .78) if i + k]
    out = cushion(section, depth, red, .035, 1, cuts, True).turn(90).move(0, depth / 2)
    which = lambda y: (y / depth + .5) * n
    out.bend(lambda x, y, z: (x - .085 * abs(math.sin(math.pi * which(y))) ** .7 * (x < .1), y, z))
    out.drop(lambda middle, normal: normal[2] < -.5 or normal[0] > .7)

    def color(x, y, z):
        k = int(which(y))
        if old and (k * 5 + row * 3 + side) % 11 == 0:
            return '#6e5148'
        return mix(mix(red, deep_red, .05 + .12 * ((k * 7 + row * 5 + side * 3) % 5)), '#ffb09a', 0 if old else .036 * row)
    out.paint(color, crisp=True)
    out.turn(0, 5).move(row * step).turn(0, -SLOPE)
    out.move(-WIDE / 2 - EAVES, 0, HIGH + .16 - EAVES * math.tan(math.radians(SLOPE)))
    return out.mirrored() if side else out


def scaffold():
    out = [block(1.6, .72, .07, 'plank', .03, (1.15, FRONT - .48, 1.45)), spin(((.10, 1.52), (.14, 1.75), (.11, 1.72)), 'scarf')
           .move(1.45, FRONT - .5)]
    for x in (.55, 1.75):
        out += [beam((x, FRONT - y, 0), (x, FRONT - y, 2.5), .05) for y in (.75, .2)]
    out += [beam((.55, FRONT - .75, .2), (1.75, FRONT - .75, 1.4), .035), beam((.45, FRONT - .75, 2.1), (1.85, FRONT - .75, 2.1), .035)]
    for x in (-1.22, -.80):                                            # a ladder
        out.append(beam((x, FRONT - .82, 0), (x, FRONT - .16, 1.95), .035, 'wood'))
    for y, z in ((FRONT - .75 + .09 * i, .25 + .27 * i) for i in range(6)):
        out.append(beam((-1.22, y, z), (-.80, y, z), .025, 'wood'))
    for i in range(5):                                                 # planks, waiting
        plank = block(1.5, .2, .08, mix('plank', 'cream', .2 * (i % 3)), .02).turn(0, 0, 84 + 5 * (i % 2))
        out.append(plank.move(-1.95 + .21 * (i % 3), -.3, .085 * (i // 3)))
    for y in np.linspace(-DEEP / 2 + .06, DEEP / 2 - .06, 4):           # the bare roof
        out += [beam((x, y, HIGH + .05), (0, y, TOP + .02), .06) for x in (-WIDE / 2 - .1, WIDE / 2 + .1)]
        out.append(beam((-WIDE / 2, y, HIGH + .16), (WIDE / 2, y, HIGH + .16), .05))
    return out + [beam((0, FRONT - .1, TOP + .05), (0, -FRONT + .1, TOP + .05), .07, 'wood')]


def weeds():
    out = []
    for x, y, s in ((-1.5, -.1, .26), (1.42, -.12, .32), (1.1, -.3, .18), (-1.55, 1.7, .3), (-.75, -.22, .17)):
        lump = ball((s, s * .9, s * 1.1), (x, FRONT + y, s * .6), 'bush', 9, 6).wobble(.03, .3, int(s * 99))
        out.append(lump.fade('leaf_deep', '#93a95a'))
    for x, y, s in ((-.85, -.6, .30), (.9, -.75, .22), (-.5, .3, .25)):    # moss on the roof
        moss = ball((s, s, .09), color='#8ea55a', sides=9, rows=5).turn(0, math.copysign(SLOPE, x))
        out.append(moss.move(x, y, TOP + .17 - abs(x) * math.tan(math.radians(SLOPE))))
    return out


def house(state='finished', roof=('roof', 'roof_deep')):
    old, half = state == 'neglected', state == 'building'
    wall, red, deep_red = ('#d8cdb6', '#c08e80', '#9c6f66') if old else ('cream', *roof)
    walls = block(WIDE, DEEP, HIGH, wall, .14, (0, 0, .12), (.2, .5, 1.0))
    walls.paint(lambda x, y, z: mix(mix(wall, 'sand_wet', .6), wall, smooth(.1, .8, z)))
    parts = [walls, block(WIDE + .24, DEEP + .24, .24, 'stone'), door().move(0, FRONT + .03, .2),
             cushion(oblong(1.1, .56, .16), .13, 'stone', .05).move(0, FRONT - .30)]

    pane = dict(glass='#7f8f94' if old else 'glass', boarded=old, flowers=state == 'finished')
    parts += [window(.23, **pane).move(x, FRONT + .02, .98) for x in (-.92, .92)]
    parts += [window(.26, **pane).move(0, -far + .02, 1).turn(0, 0, a) for far, a in ((WIDE / 2, 90), (WIDE / 2, -90), (DEEP / 2, 180))]

    parts += [tiles(row, side, red, deep_red, old) for side in (0, 1) for row in range((3, 1)[side] if half else 5)]
    if half:
        parts += scaffold()
    else:
        gable = rounded([(-WIDE / 2 - .02, 0), (WIDE / 2 + .02, 0), (0, PEAK + .02)], .10)
        ends = DEEP / 2 + .23
        parts += [cushion(gable, DEEP + .10, red, .05, 1, under=True).turn(90).move(0, DEEP / 2 + .02, HIGH + .10),
                  window(.27, pane['glass'], True, old, False).move(0, FRONT - .06, HIGH + .50),
                  tube([(0, -ends, TOP + .17), (0, 0, TOP + .14), (0, ends, TOP + .17)], .105, deep_red, 8, 7),
                  block(.42, .42, 1.0, 'stone' if old else wall, .07, (.72, .45, HIGH + .55)),
                  block(.54, .54, .16, deep_red, .06, (.72, .45, HIGH + 1.5))]
    if old:
        parts += weeds()
    if state == 'finished':
        for x in (-.62, .62):                                          # pots beside the door
            pot = spin(((.11, 0), (.16, .22), (.17, .25)), 'red', 9) + ball(.19, (0, 0, .40), 'bush', 9, 6).fade('bush', 'grass_light')
            parts.append(pot.move(x, FRONT - .28))

    def soft(x, y, z):                                                 # eaves lift, the ridge hangs, walls swell
        over = max(0, abs(x) - WIDE / 2 + .1) if z > HIGH - .6 and abs(y) < DEEP / 2 + .31 else 0
        swell = 1 + .025 * math.sin(math.pi * min(1, z / HIGH))
        return x * swell, y * swell, z + .42 * over * over + .035 * y * y * smooth(HIGH, TOP, z)
    out = join(*parts).bend(soft).scale(.92)
    if old:                                                            # tired: it leans and sags
        out.bend(lambda x, y, z: (x + .055 * z, y, z - .13 * smooth(1.6, 3, z) * math.cos(y)))
    return shade(out, reach=.8)
