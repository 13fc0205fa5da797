"""The post office: a house like a letter box, its counter and its yard, and how its airship is planned and built."""
from houses import *  # noqa: F401,F403
from ships import airship  # noqa: F401

GREY, MOSS = '#a59a86', '#93a95a'


def envelope(wide, color='white', flap='sand_wet'):
    """Upright, facing the front."""
    high = wide * .66
    out = board(oblong(wide, high, wide * .07), .05, color)
    corner = rounded([(-wide * .47, high * .42), (wide * .47, high * .42), (0, -high * .1)], wide * .04)
    return out + board(corner, .065, flap, .015) + ball((wide * .09, .035, wide * .09), (0, -.065, -high * .04), 'red', 10, 6)


def vault(radius, long, high, color, deep, ridge=.0):
    """A round roof along y, in bands like the tiles of the village."""
    n, parts = 6, []
    for i in range(n):
        part = [(radius * math.cos(a), (radius + ridge) * math.sin(a) * .92) for a in np.linspace(0, math.pi, 15)]
        ring = cushion([*part, (-radius, -.10), (radius, -.10)], long / n + .05, mix(color, deep, .16 * (i % 2)), .05, 1, under=True)
        parts.append(ring.scale(1.0 - .012 * (i % 2)).turn(90).move(0, -long / 2 + long * (i + 1) / n, high))
    return join(*parts)


def post_office(state='finished'):
    old, half = state == 'neglected', state == 'building'
    wall, red, deep_red = ('#d8cdb6', '#c08e80', '#9c6f66') if old else ('cream', 'roof', 'roof_deep')
    wide, deep, high = 2.5, 2.1, 1.32
    front = -deep / 2
    walls = block(wide, deep, high + .1, wall, .14, (0, 0, .12), (.2, .5, 1.0))
    walls.paint(lambda x, y, z: mix(mix(wall, 'sand_wet', .6), wall, smooth(.1, .8, z)))
    roof = vault(wide / 2 + .2, deep + .44, high + .12, red, deep_red)
    gable = [(1.16 * math.cos(a), 1.06 * math.sin(a)) for a in np.linspace(0, math.pi, 17)]
    face = board([(1.16, -.12), *gable, (-1.16, -.12)], .14, wall, .05).move(0, front - .26, high + .12)
    slot = board(oblong(1.0, .15, .06), .06, 'trunk', .02).move(0, front - .37, high + .24)
    if half:
        roof = join(*[tube([(1.4 * math.cos(a), y, high + .12 + 1.28 * math.sin(a)) for a in np.linspace(0, math.pi, 13)], .06, 'plank', 6, 16) for y in np.linspace(-1.2, 1.2, 5)],
                    *[beam((1.4 * math.cos(a), -1.25, high + .12 + 1.28 * math.sin(a)), (1.4 * math.cos(a), 1.25, high + .12 + 1.28 * math.sin(a)), .045, 'wood') for a in (.5, 1.05, 1.57, 2.1, 2.64)],
                    vault(wide / 2 + .2, deep + .44, high + .12, red, deep_red).drop(lambda middle, normal: middle[1] < .42))
    parts = [walls, block(wide + .24, deep + .24, .24, 'stone'), roof, *([] if half else [face, slot]), door().scale(.94).move(-.34, front + .02, .2),
             cushion(oblong(1.0, .56, .16), .13, 'stone', .05).move(-.34, front - .30)]
    pane = dict(glass='#7f8f94' if old else 'glass', boarded=old, flowers=False)
    parts += [window(.2, **pane).move(-.98, front + .02, .92), window(.24, **pane).move(0, -wide / 2 + .02, .95).turn(0, 0, -90)]
    # The counter, under an awning
    shelf = block(.92, .38, .62, '#a08d78' if old else 'plank', .05, (.66, front - .16, .12)) + block(1.02, .48, .08, 'wood', .03, (.66, front - .18, .72))
    hatch = board(oblong(.78, .5, .06), .06, '#7f8f94' if old else 'trunk').move(.66, front + .01, 1.05)
    parts += [shelf, hatch]
    if half:
        parts += [block(1.5, .2, .08, mix('plank', 'cream', .2 * (i % 3)), .02).turn(0, 0, 84 + 5 * (i % 2)).move(-1.75 + .21 * (i % 3), -.3, .085 * (i // 3)) for i in range(5)]
        parts += [beam((x, front - .9, 0), (x, front - .3, 2.0), .035, 'wood') for x in (.95, 1.37)] + [beam((.95, front - .9 + .1 * i, .3 * i + .25), (1.37, front - .9 + .1 * i, .3 * i + .25), .025, 'wood') for i in range(6)]
    elif old:
        parts += [board(oblong(1.0, .13, .04), .10, 'plank', .025).turn(0, a).move(.66, front - .03, 1.05) for a in (18, -14)]
        parts.append(envelope(.62, '#d6c9ae', GREY).turn(0, 17).move(.15, front - .38, high + .68))
        parts += weeds()
    else:
        for i in range(6):
            color = 'white' if i % 2 else 'scarf'
            parts += [block(.175, .52, .05, color, .02).turn(24).move(.23 + .172 * i, front - .2, 1.36), ball((.086, .04, .06), (.23 + .172 * i, front - .44, 1.25), color, 8, 5)]
        parts.append(envelope(.74).move(0, front - .38, high + .72))
        letter = board(oblong(.4, .26, .03), .03, 'white', .01).turn(20, 5).move(.22, front - .43, high + .30)
        flag = beam((wide / 2 + .2, .2, high + .1), (wide / 2 + .2, .2, high + .95), .05, 'trunk')
        flag += board(oblong(.46, .3, .05), .07, 'yellow', .03).move(wide / 2 + .42, .22, high + .8)
        parcels = [block(.3, .26, .22, 'plank', .03, (.36, front - .2, .8)) + block(.05, .28, .235, 'red', .01, (.36, front - .2, .795))]
        parts += [letter, flag, *parcels, *pots(-.34)]
    out = join(*parts)
    if old:
        out.bend(lambda x, y, z: (x + .05 * z, y, z - .1 * smooth(1.5, 2.6, z) * math.cos(y)))
    return shade(out, reach=.8)


def pots(x):
    pot = spin(((.11, 0), (.16, .22), (.17, .25)), 'red', 9) + ball(.19, (0, 0, .40), 'bush', 9, 6).fade('bush', 'grass_light')
    return [pot.move(x - .62, -1.3)]


def letter_box(old=False):
    """A red one on a foot, as they stand at the way."""
    red, deep = ('#b98378', '#96695f') if old else ('red', 'roof_deep')
    out = tube([(0, 0, 0), (0, 0, .5)], [.09, .07], '#8a7866' if old else 'wood', 8, 3) + cushion(oval(0, 0, .2, .2, 12), .1, 'stone', .05)
    arc = [(.21 * math.cos(a), .2 * math.sin(a)) for a in np.linspace(0, math.pi, 11)]
    body = cushion([(.21, -.2), *arc, (-.21, -.2)], .5, red, .05, 2, under=True).turn(90).move(0, .25, .68).fade(deep, red)
    out += body + board(oblong(.26, .045, .015), .03, 'trunk', .01).move(0, -.25, .74)
    if old:
        return shade((out + ball((.2, .18, .17), (.2, -.1, .1), 'bush', 8, 5).wobble(.02, .3).fade('leaf_deep', MOSS)).turn(0, 11), reach=.4)
    return shade(out + envelope(.2).move(0, -.26, .6) + board(oblong(.05, .24, .02), .04, 'yellow', .015).move(.22, 0, .8), reach=.4)


def lost_letters():
    """Nobody has delivered these for long."""
    r, out = np.random.RandomState(5), []
    for i in range(13):
        color = mix('white', GREY, r.uniform(.1, .5))
        flap = Shape([(-.15, .10, .034), (.15, .10, .034), (0, -.02, .036)], [(0, 2, 1)], mix('sand_wet', GREY, .4))
        one = (block(.34, .22, .03, color, .01, steps=1) + flap + ball((.03, .03, .02), (0, 0, .035), 'red', 6, 4)).turn(r.uniform(-14, 14), r.uniform(-14, 14), r.uniform(0, 360))
        a, far = i * 2.4, .14 * math.sqrt(i)
        out.append(one.move(far * math.cos(a) * 1.25, far * math.sin(a), .07 + .05 * max(0, 4 - i // 3)))
    sack = ball((.26, .24, .27), (.45, .25, .2), 'cream', 10, 7, 2.4).fade(GREY, mix('sand_wet', GREY, .2)) + ball((.12, .11, .1), (.5, .2, .47), GREY, 8, 5)
    return shade(join(*out, sack), reach=.3)


def mooring(old=False):
    """Where the airship hangs: a round floor, a mast, and steps to it."""
    wood, post = ('#a08d78', '#7d6a58') if old else ('plank', 'wood')
    floor = spin(((1.0, 0), (1.02, .14), (.95, .2), (.02, .2)), wood, 22)
    floor.paint(lambda x, y, z: mix(post, wood, .4))
    for i, x in enumerate(np.linspace(-.8, .8, 9)):
        floor += block(.19, 2 * math.sqrt(.93 ** 2 - x * x), .05, mix(wood, 'cream', .28 * (i % 2) + .05), .02, (x, 0, .18))
    step = [block(.6, .26, .1, 'stone', .04, (0, -1.1, 0))]
    high = 1.3 if old else 2.5
    mast = tube([(.72, .5, .1), (.72, .5, high)], [.08, .06], post, 8, 4)
    if old:
        plants = [ball((s, s, s * .8), (x, y, .2), 'bush', 8, 5).wobble(.03, .3, i).fade('leaf_deep', MOSS) for i, (x, y, s) in enumerate(((-.7, .4, .28), (.5, -.7, .22), (-.2, -.9, .18)))]
        return shade(join(floor, *step, mast.turn(0, 8), *plants), reach=.4)
    sock = [spin(((.13 - .02 * i, .16 * i), (.12 - .02 * i, .16 * (i + 1))), 'white' if i % 2 else 'red', 9) for i in range(4)]
    sock = join(*sock).turn(0, 72).move(.78, .5, high - .12)
    rail = [ball(.07, (.97 * math.cos(a), .97 * math.sin(a), .62), 'cream', 7, 5) + beam((.97 * math.cos(a), .97 * math.sin(a), .1), (.97 * math.cos(a), .97 * math.sin(a), .58), .04, post)
            for a in (math.radians(d) for d in (0, 45, 90, 135, 180))]
    rope = tube([(.97 * math.cos(a), .97 * math.sin(a), .50 - .05 * math.cos(8 * a)) for a in np.linspace(0, math.pi, 25)], .025, 'cream', 5, 24)
    return shade(join(floor, *step, mast, ball(.09, (.72, .5, high + .05), 'yellow', 8, 6), sock, *rail, rope), reach=.4)


def airship_frame():
    """The airship while it is built: its ribs, and a basket that stands on blocks."""
    ribs = []
    for y in (-.95, -.5, 0, .5, .95):
        s = math.sqrt(1 - (y / 1.25) ** 2)
        ribs.append(tube([(.62 * s * math.cos(a), y, 1.55 + .60 * s * math.sin(a)) for a in np.linspace(0, math.tau, 17)], .028, 'plank', 5, 20, tips=False))
    for a in (k * math.tau / 6 for k in range(6)):
        ribs.append(tube([(.62 * math.sqrt(max(0, 1 - t * t)) * math.cos(a), 1.25 * t, 1.55 + .6 * math.sqrt(max(0, 1 - t * t)) * math.sin(a)) for t in np.linspace(-1, 1, 11)], .028, 'wood', 5, 14))
    cloth = ball((.64, .5, .62), (0, .72, 1.55), 'red', 16, 9, 2.15).paint(lambda x, y, z: 'cream' if int((math.atan2(x, z - 1.55) / math.pi + 1) * 6 + .5) % 2 else 'red', True)
    cloth.drop(lambda middle, normal: middle[1] < .62)
    basket = block(.62, .95, .34, 'plank', .09, (0, 0, .05), (.1, .2)).fade('wood', 'plank')
    legs = [beam((x * .62, y, -.1), (x * .5, y * .7, 1.2), .045, 'trunk') for x in (-1, 1) for y in (-.8, .8)]
    return shade(join(*ribs, cloth, basket, *legs), reach=.4, ground=None)


def blueprint():
    """The plan of the airship, on a stand."""
    legs = [beam((x, -.02, 0), (x * .55, .04, 1.32), .045, 'wood') for x in (-.42, .42)] + [beam((0, .5, 0), (0, .08, 1.25), .045, 'wood')]
    paper = board(oblong(1.16, .84, .05), .05, 'deep', .02) + board(oblong(1.06, .74, .03), .058, 'scarf', .01)
    line = lambda points, wide=.014: tube([(x, -.068, z) for x, z in points], wide, 'white', 4, 18, tips=False)
    drawn = line([(.34 * math.cos(a), .1 + .16 * math.sin(a)) for a in np.linspace(0, math.tau, 19)])
    drawn += line([(.34 * .45 * math.cos(a), .1 + .16 * math.sin(a)) for a in np.linspace(0, math.tau, 19)], .009)
    drawn += line([(-.14, -.2), (-.12, -.28), (.12, -.28), (.14, -.2), (-.14, -.2)]) + line([(-.12, -.2), (-.2, -.03)], .009) + line([(.12, -.2), (.2, -.03)], .009)
    drawn += line([(.33, .1), (.45, .2), (.45, 0), (.33, .1)], .012)
    pins = [ball((.04, .03, .04), (x, -.08, z), 'red', 7, 5) for x in (-.5, .5) for z in (-.34, .34)]
    sheet = (paper + drawn + join(*pins)).turn(-9).move(0, -.07, .88)
    return shade(join(*legs, sheet, beam((-.5, -.07, .46), (.5, -.07, .46), .045, 'trunk')), reach=.4)
