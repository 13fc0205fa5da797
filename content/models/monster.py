"""The monsters beside the board: `blender -b -t 2 -P monster.py -- Lizard Toad` writes those bodies into the game's
content, and all without a name. Colours and attachments make other monsters of the same body.
"""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import kit  # noqa: E402
from kit import *  # noqa: E402,F403
from fury import CALM, GROWING, JUMPING, bones, but, moods, posture  # noqa: E402


# ---- what several have

def both(shape):
    return shape + shape.mirrored()


def cone(at, to, wide, color='white', sides=7, flat=1.0):
    """A soft spike."""
    at, to = np.array(at, float), np.array(to, float)
    return tube([at, at + (to - at) * .55, to], [wide, wide * .72, wide * .16], color, sides, 4, flat)


def face(skin, x, z, wide, high, color='eye', brow='line', glow='#8a5634', gap=1.0, lid=0.0, tilt=24):
    """Eyes that open, close and hurt, and brows that come with a bad temper. Lid: how much of them a tired lid covers."""
    eye = drape(patch(oval(x, z, wide, high, 18), color, 1), skin, dome=.020)
    eye.paint(lambda a, b, c: mix(glow, color, smooth(z - high, z - high * .2, c)))
    glint = join(drape(patch(oval(x + wide * .28, z + high * .42, wide * .36, high * .32, 10), '#ffffff', 0), eye, lift=.007),
                 drape(patch(oval(x - wide * .30, z - high * .40, wide * .17, high * .15, 6), '#ffe9cf', 0), eye, lift=.006))
    eye = eye + glint
    if lid:
        cut = z + high * (1 - 2 * lid)
        cap = [(x + wide * 1.16 * math.cos(a), cut + (high * 2.2 * lid + .004) * math.sin(a)) for a in np.linspace(0, math.pi, 14)]
        eye += drape(patch(cap, skin.c[0][0], 1), skin + eye, lift=.014)
        eye += drape(tube([(x - wide * 1.1, 0, cut), (x, 0, cut - .006), (x + wide * 1.1, 0, cut)], .009, 'line', 4, 6), skin + eye, lift=.008, thick=.6)
    arc = [(x + wide * math.cos(a), 0, z + high * .2 - high * .7 * math.sin(a)) for a in np.linspace(math.pi, 0, 6)]
    shut = drape(tube(arc, .014, 'eye', 4, 7), skin, lift=.006, thick=.6).bone('lids')
    hurt = [(x + wide, 0, z + high * .75), (x + wide * .1, 0, z + high * .1), (x - wide * .7, 0, z), (x + wide * .1, 0, z - high * .1), (x + wide, 0, z - high * .75)]
    pain = drape(tube(hurt, .015, 'eye', 4, 12), skin, lift=.006, thick=.6).bone('pain')
    up = math.tan(math.radians(tilt)) * wide
    line = tube([(x - wide * 1.25, 0, z + high * .80 - up * .6), (x, 0, z + high * .98), (x + wide * 1.25, 0, z + high * .92 + up)], [.020, .026, .014], brow, 6, 7)
    frown = drape(line, skin + eye, lift=.012, thick=.6).bone('brow_L')
    return both(eye.bone('eyes') + shut + pain + frown)


def grin(skin, z, wide, deep, fangs=(), open_z=None):
    """A line that shows always, and an open mouth that comes out of it."""
    line = drape(tube([(-wide, 0, z + deep * .6), (-wide * .5, 0, z - deep * .1), (0, 0, z), (wide * .5, 0, z - deep * .1), (wide, 0, z + deep * .6)], [.009, .013, .009], 'line', 5, 12), skin, lift=.003, thick=.6)
    line.bone('head')
    for x, up in fangs:
        line += drape(patch([(x - .022, z - .004), (x + .022, z - .004), (x, z + up)], 'white', 0), skin, lift=.016).bone('head')
    low = open_z or z - abs(deep) * 2.2
    gape = drape(patch(curve([(-wide * .8, z + deep * .3), (-wide * .55, low + deep * .5), (0, low), (wide * .55, low + deep * .5), (wide * .8, z + deep * .3), (0, z + deep * .2)], 22, True), '#8f2f35', 2), skin, lift=.012)
    gape += drape(patch(oval(0, low + deep * .55, wide * .4, deep * .42, 8), 'blush', 0), gape, lift=.006)
    for x in (-wide * .42, wide * .42):
        gape += drape(patch([(x + .026, z + deep * .16), (x - .026, z + deep * .16), (x, z - deep * .55)], 'white', 0), gape, lift=.008)
    return line + gape.bone('mouth')


def paw(x, y, size, color, claws='white', bone='leg_L', flat=.62):
    foot = ball((size, size * 1.35, size * flat), (x, y - size * .3, size * flat), color, 12, 7, 2.3)
    for k in (-.55, 0, .55):
        foot += ball((size * .2, size * .24, size * .2), (x + k * size, y - size * 1.55 + abs(k) * size * .2, size * .25), claws, 6, 5)
    return foot.bone(bone)


def belly(body, color, x, z, high, ribs=0):
    spot = drape(patch(oval(0, z, x, high, 16), color, 3), body, dome=.018)
    for i in range(ribs):
        h = z + high * (1.3 * (i + 1) / (ribs + 1) - .75)
        w = x * math.sqrt(max(.05, 1 - ((h - z) / high) ** 2)) * .78
        spot += drape(tube([(-w, 0, h + .012), (0, 0, h), (w, 0, h + .012)], .006, mix(color, 'line', .35), 4, 7), spot, lift=.002, thick=.8)
    return spot.bone('body')


def burst(at, color, core, kind='flame'):
    """What flies towards the board: its parts lie around the place where it leaves the body."""
    out, r = [], np.random.RandomState(3)
    for i in range(9):
        way = r.normal(size=3) * (.12, .05, .12) + ((.16 - .07 * i), 0, 0)
        size = .08 + .08 * (i / 8) ** .7
        if kind == 'flame':
            tongue = ball((size * 1.5, size * .6, size * .8), way, color if i % 3 else core, 9, 7)
            out.append(tongue.bend(lambda x, y, z: (x, y, way[2] + (z - way[2]) * smooth(way[0] - size * 1.7, way[0] + size, x) ** .6)))
        elif kind == 'spike':
            out.append(cone(way + (.10, 0, 0), way + (-.16, 0, 0), .022, color if i % 2 else core, 5))
        elif kind == 'bolt':
            z = [way + (dx, 0, dz) for dx, dz in ((.12, .05), (.02, -.03), (.03, .04), (-.16, -.02))]
            out.append(tube(z, [.012, .026, .026, .008], color if i % 2 else core, 5, 8))
        else:
            out.append(ball((size, size, size * .8), way, color if i % 3 else core, 9, 7).wobble(.01, .1, i))
    return join(*out).move(*at).bone('blast')


# ---- the bodies

def lizard(skin='#b4546c', soft='#ffb54a', crest='#ff9a3c', deep='#673450', tip='#ffc84a', coals='#ff6a2c', flame='#ffe08a', shell=False):
    """A stove on feet: coals glow behind the bars of its belly, and its eyebrows are flames."""
    body = ball((.27, .235, .275), (0, .02, .29), skin, 20, 13)
    body.bend(lambda x, y, z: (x * (1 + .22 * smooth(.40, .10, z)), y * (1 + .2 * smooth(.40, .10, z)), z)).bone('body')
    head = ball((.315, .265, .215), (0, -.04, .69), skin, 24, 14, 2.35)
    snout = ball((.235, .16, .120), (0, -.26, .625), skin, 16, 10, 2.5)
    skull = join(head, snout)
    skull.tint('#e9b7a0', lambda x, y, z: .8 * smooth(.62, .56, z) * smooth(-.05, -.18, y)).bone('head')
    nostrils = both(drape(patch(oval(.080, .705, .020, .013, 7), deep, 0), skull, lift=.004)).bone('head')
    tufts = both(join(*[cone((x, -.205, .872), (x + lean, -.21, z), w, c, 7, .6) for x, lean, z, w, c in
                        ((.085, -.02, .98, .036, crest), (.145, .03, 1.05, .046, tip), (.205, .075, .98, .036, crest))])).bone('head')
    plates = join(*[ball((.070, .060, .040), (0, y, z), deep, 9, 6).turn(0) for y, z in ((.06, .895), (.17, .82), (.215, .70))]).bone('head')
    spine = join(*[ball((.075, .05, .055), (0, y, z), deep, 9, 6) for y, z in ((.235, .47), (.275, .33))]).bone('body')
    arm = tube([(.21, -.06, .46), (.30, -.13, .36), (.31, -.20, .30)], [.062, .056, .066], skin, 9, 7)
    arm += join(*[ball(.022, (.31 + k, -.268, .285 + abs(k) * .4), deep, 6, 5) for k in (-.038, 0, .038)])
    tail = tube([(.0, .16, .16), (.20, .30, .12), (.42, .26, .12), (.56, .13, .17), (.55, .02, .25)], [.13, .105, .080, .060, .040], skin, 10, 16)
    tail.bands(10, lambda along: deep if along > .3 and int(along * 11) % 2 else None)
    tail.bone(lambda x, y, z: {'body': smooth(.16, .02, x), 'tail_1': smooth(.02, .16, x) * smooth(.36, .22, x), 'tail_2': smooth(.22, .40, x) * smooth(.54, .44, x) * smooth(.08, .2, y),
                               'tail_3': smooth(.44, .54, x) + smooth(.2, .08, y) * (x > .35) + .001})
    solid = [skull, body, tufts, plates, both(arm.bone('arm_L')), tail, both(paw(.16, -.07, .115, skin, deep))]
    if shell:
        hump = ball((.31, .20, .31), (0, .17, .36), deep, 14, 9, 2.3).bone('body')
        solid += [hump, join(*[cone((x, .26, z), (x * 1.9, .44, .36 + (z - .36) * 1.9), .05, soft) for x, z in ((0, .60), (.2, .50), (-.2, .50), (.22, .28), (-.22, .28))]).bone('body')]
    else:
        solid.append(spine)
    oven = drape(patch(oval(0, .26, .165, .165, 16), soft, 3), body, dome=.012)
    oven.paint(lambda x, y, z: mix(coals, flame, smooth(.20, .02, math.hypot(x, z - .22))))
    bars = drape(tube([(.172 * math.cos(a), 0, .26 + .172 * math.sin(a)) for a in np.linspace(0, 2 * math.pi, 17)], .018, deep, 5, 24, tips=False), body, lift=.008, thick=.6)
    bars += join(*[drape(tube([(x, 0, .26 - h), (x, 0, .26), (x, 0, .26 + h)], .013, deep, 5, 7), oven, lift=.006, thick=.6) for x, h in ((-.085, .145), (0, .165), (.085, .145))])
    flush = join(nostrils, (oven + bars).bone('body'))
    late = face(head, .140, .795, .054, .058, brow=deep) + grin(skull, .585, .165, -.022, ((.085, .042), (-.085, .042)), .535)
    places = dict(root=(0, 0, 0), body=(0, 0, .14), head=(0, 0, .50), arm_L=(.21, -.05, .44), leg_L=(.16, 0, .06), tail_1=(.05, .18, .16), tail_2=(.28, .29, .12), tail_3=(.50, .19, .15),
                  blast=(-.12, -.42, .56))
    return solid, flush, late, burst(places['blast'], crest, flame), places


def toad(skin='#9ccf5f', soft='#f4f2c0', cap='#d9f06a', deep='#55903f', cover='slime'):
    """Wide, wet and in no hurry. Something drips from its head, and its throat swells."""
    body = ball((.40, .32, .265), (0, .05, .27), skin, 22, 12, 2.15).bone('body')
    head = ball((.365, .285, .195), (0, -.07, .50), skin, 24, 12, 2.2)
    bumps = both(ball((.115, .105, .110), (.185, -.13, .665), skin, 14, 10))
    skull = join(head, bumps)
    skull.tint(soft, lambda x, y, z: .9 * smooth(.47, .41, z) * smooth(.0, -.16, y)).bone('head')
    throat = ball((.26, .17, .125), (0, -.215, .355), soft, 16, 10).bone('puff')
    warts = [ball((r, r * .6, r), (x, y, z), deep, 7, 5) for x, y, z, r in ((.34, -.08, .50, .034), (-.355, -.02, .47, .028), (.30, .05, .60, .030), (-.30, .04, .61, .036), (-.345, -.16, .53, .020))]
    spots = join(*[ball((r, r * .6, r), (x, y, z), deep, 7, 5) for x, y, z, r in ((.385, .02, .30, .034), (-.38, .0, .34, .030), (.37, -.05, .19, .024))]).bone('body')
    top = []
    if cover == 'slime':
        hat = ball((.20, .18, .085), (0, .0, .715), cap, 14, 8)
        drips = [tube([(x, y, .72), (x * 1.55, y * 1.3, .66), (x * 1.65, y * 1.4, z)], [.05, .045, .040], cap, 7, 7) for x, y, z in ((.02, -.17, .625), (.19, .05, .58), (-.19, .06, .55))]
        flower = join(*[ball((.036, .036, .022), (.05 + .045 * math.cos(a), -.02 + .045 * math.sin(a), .825), 'flower', 7, 5) for a in np.linspace(0, 5, 5)]) + ball(.028, (.05, -.02, .838), 'yellow', 7, 5)
        top = [hat, *drips, tube([(.03, 0, .77), (.05, -.02, .82)], .014, 'leaf_deep', 5, 3), flower]
    elif cover == 'fin':
        sail = [(0, y, z) for y, z in ((-.16, .70), (-.10, .86), (.0, .93), (.10, .86), (.20, .80), (.26, .60))]
        top = [tube(sail, [.02, .05, .06, .05, .045, .02], cap, 6, 14, .45, (1, 0, 0)), *[cone((0, y, .66), (0, y + .03, z), .045, deep, 6, .5) for y, z in ((-.10, .92), (.02, 1.0), (.14, .90))]]
        top += [both(cone((.33, .0, .50), (.52, .08, .60), .075, cap, 7, .35))]
    else:
        mud = ball((.25, .20, .085), (0, .03, .70), cap, 14, 8).wobble(.006, .2, 4)
        top = [mud, *[ball((r, r * .8, r * .7), (x, y, z), c, 7, 5).wobble(.006, .06, 2) for x, y, z, r, c in ((.10, -.04, .78, .060, 'stone_deep'), (-.08, .04, .785, .075, 'stone'), (.02, .12, .77, .05, 'stone_deep'))],
               tube([(-.10, .0, .82), (-.13, -.02, .92)], .012, 'leaf_deep', 5, 3), cone((-.13, -.02, .91), (-.05, -.05, .98), .035, 'leaf', 7, .3), cone((-.13, -.02, .91), (-.22, -.03, .97), .035, 'leaf', 7, .3)]
    arm = tube([(.27, -.10, .34), (.37, -.20, .20), (.33, -.30, .06)], [.075, .062, .055], skin, 9, 7)
    arm += join(*[ball((.030, .044, .024), (.33 + k, -.36 + abs(k) * .5, .028), soft, 7, 5) for k in (-.055, 0, .055)])
    haunch = ball((.15, .20, .155), (.35, .10, .155), skin, 12, 9).bone('body')
    solid = [body, skull, join(*warts).bone('head'), join(*top).bone('head'), spots, both(arm.bone('arm_L')), both(haunch), both(paw(.36, -.05, .095, skin, soft, flat=.45))]
    cheeks = both(drape(patch(oval(.27, .50, .045, .026, 9), mix(skin, 'blush', .6), 0), skull, lift=.008)).bone('head')
    late = face(skull, .185, .685, .062, .060, brow=deep, tilt=20) + grin(skull, .475, .255, .035, (), .375)
    places = dict(root=(0, 0, 0), body=(0, .02, .12), head=(0, .02, .42), puff=(0, -.14, .38), arm_L=(.29, -.10, .34), leg_L=(.36, .0, .05), blast=(-.14, -.44, .46))
    kind = dict(slime=('#b7ec6a', '#e6ffb0', 'drop'), fin=('#9fe4ff', '#ffffff', 'drop'), mud=('#9a6b45', '#c79a68', 'drop'))[cover]
    return solid, join(throat, cheeks), late, burst(places['blast'], *kind), places


def hedgehog(skin='#f3dcc0', soft='#fff4e2', quill='#5b5a8c', tip='#c9d8ff', rocks=False):
    """Throws what grows on its back. Its right eye is of glass, and it never blinks on the same side twice."""
    body = ball((.335, .30, .35), (0, .03, .37), quill, 20, 13).bone('body')
    front = ball((.285, .20, .30), (0, -.15, .36), skin, 18, 12)
    nose = tube([(0, -.28, .46), (0, -.42, .465), (0, -.50, .485)], [.105, .058, .030], skin, 10, 7)
    skull = join(front, nose).bone('head')
    tip_of = ball((.044, .038, .038), (0, -.535, .50), 'line', 9, 7).bone('head')
    r, quills = np.random.RandomState(7), []
    for i in range(92):
        z = 1 - 2 * (i + .5) / 92
        a = i * 2.39996
        way = np.array((math.sqrt(1 - z * z) * math.cos(a), math.sqrt(1 - z * z) * math.sin(a), z))
        if way[1] < -.30 - .25 * max(0, -way[2]) or way[2] < -.62 or (way[1] < -.05 and way[2] < .25 and abs(way[0]) < .6):
            continue
        at_ = np.array((0, .03, .37)) + way * (.315, .28, .33)
        lean = way + (0, .35, .25)
        lean /= np.linalg.norm(lean)
        if rocks:
            if i % 2:
                continue
            size = r.uniform(.07, .115)
            stone = ball((size, size * .9, size * .85), at_ + way * .03, mix('stone', quill, r.uniform(0, .7)), 6, 4, 2.8)
            quills.append(stone.turn(0, 0, 0).wobble(.008, .08, i))
        else:
            spike = cone(at_ - lean * .02, at_ + lean * r.uniform(.17, .23), .036, quill, 6)
            far = np.linalg.norm(spike.v - at_, axis=1)
            spike.c = [np.array([mix(quill, tip, smooth(.09, .16, far[j])) for j in f]) for f in spike.f]
            quills.append(spike)
    quills = join(*quills).bone('body')
    ears = both(ball((.062, .030, .062), (.225, -.13, .665), skin, 9, 7) + ball((.036, .020, .036), (.225, -.155, .665), 'pink', 8, 6)).bone('head')
    arm = tube([(.23, -.22, .33), (.31, -.30, .27), (.29, -.36, .25)], [.050, .045, .050], skin, 8, 6).bone('arm_L')
    solid = [body, skull, tip_of, quills, ears, both(arm), both(paw(.14, -.12, .095, skin, quill))]
    cheeks = both(drape(patch(oval(.20, .40, .042, .028, 9), mix(skin, 'blush', .7), 0), skull, lift=.008)).bone('head')
    late = face(skull, .125, .535, .050, .060, brow=quill, tilt=22) + grin(skull, .33, .085, .022, ((.045, .030),), .275)
    ring = [(-.125 + .083 * math.cos(a), 0, .535 + .083 * math.sin(a)) for a in np.linspace(0, 2 * math.pi, 17)]
    if not rocks:
        glass = drape(patch(oval(-.125, .535, .080, .080, 18), '#8fdcf0', 1), skull, lift=.020, dome=.03)
        glass.paint(lambda x, y, z: mix('#4fa9d8', '#d2f7ff', smooth(.47, .60, z)))
        glass += drape(patch(oval(-.125, .535, .032, .036, 10), 'eye', 0), glass, lift=.008)
        glass += drape(patch(oval(-.100, .572, .022, .018, 8), '#ffffff', 0), glass, lift=.010)
        rim = drape(tube(ring, .017, 'yellow', 6, 26, tips=False), skull, lift=.034, thick=1)
        chain = tube([(-.20, -.34, .50), (-.29, -.26, .40), (-.30, -.14, .36)], .008, 'yellow', 4, 9)
        late += (glass + rim + chain).bone('head')
    places = dict(root=(0, 0, 0), body=(0, .02, .10), head=(0, -.02, .34), arm_L=(.23, -.20, .33), leg_L=(.14, -.05, .05), blast=(-.20, -.40, .52))
    return solid, cheeks, late, burst(places['blast'], *((quill, 'stone', 'drop') if rocks else (tip, quill, 'spike'))), places


def moth(skin='#dcecff', soft='#ffffff', wing='#6fb6f2', deep='#4a76c4', eye='#3a4f86', tails=False):
    """A moth out of the snow, too proud to land."""
    body = ball((.165, .150, .235), (0, .02, .47), skin, 14, 12)
    body.paint(lambda x, y, z: mix(wing, skin, .5 + .5 * math.cos(z * 46))).bone('body')
    head = ball((.235, .20, .20), (0, -.05, .80), skin, 20, 13, 2.15).bone('head')
    fluff = join(*[ball((.078, .070, .068), (.165 * math.cos(a), -.02 + .135 * math.sin(a), .625 + .02 * math.sin(3 * a)), soft, 8, 6) for a in np.linspace(0, 2 * math.pi, 11)[:-1]])
    fluff += ball((.17, .14, .09), (0, -.02, .615), soft, 12, 7)
    fluff.bone('body')
    stalk = tube([(.07, -.05, .97), (.15, -.08, 1.10), (.27, -.10, 1.14)], [.016, .014, .010], deep, 5, 8)
    stalk += join(*[cone((x, -.08 - .02 * k, z), (x + .045, -.08, z + .075), .018, wing, 5, .5) + cone((x, -.08 - .02 * k, z), (x + .055, -.09, z - .055), .018, wing, 5, .5)
                    for k, (x, z) in enumerate(((.13, 1.07), (.18, 1.11), (.23, 1.13)))])

    def sheet(outline, spots, back):
        flat = cushion(curve(outline, 22, True), .034, wing, .016, 2, (), True)
        flat.paint(lambda x, y, z: mix(wing, soft, .75 * smooth(.02, .10, min(math.dist((x, y), p) for p in curve(outline, 40, True)))))
        top, low = flat.v[:, 2].max(), []
        for x, y, r in spots:
            for k, c in ((1, soft), (.74, deep), (.34, '#ffe38f')):
                low.append(cushion(oval(x, y, r * k, r * k, 12), .008 + .006 * (1 - k), c, .002).move(0, 0, top))
        return (join(flat, *low)).turn(90, 0, 0).move(0, back, 0)
    upper = sheet([(.06, .62), (.30, .92), (.58, 1.10), (.76, 1.05), (.70, .82), (.52, .62), (.24, .54)], ((.56, .90, .095),), .10)
    lower = [(.06, .58), (.32, .56), (.52, .42), (.50, .22), (.34, .12), (.18, .26)]
    if tails:
        lower = [(.06, .58), (.32, .56), (.48, .44), (.42, .26), (.47, .06), (.40, -.10), (.30, .04), (.28, .22), (.16, .32)]
    under = sheet(lower, ((.34, .36, .062),), .13)
    wings = (upper + under).bone('wing_L')
    feet = ball((.034, .05, .030), (.07, -.05, .235), deep, 7, 5).bone('leg_L')
    hand = tube([(.12, -.11, .52), (.19, -.19, .47)], [.028, .030], deep, 6, 4).bone('arm_L')
    ice = [] if tails else [both(cone((x, -.05, .95), (x * 1.5, -.08, z), .040, '#c9f4ff', 5)) for x, z in ((.075, 1.06),)]
    solid = [body, head, fluff, both(stalk.bone('head')), both(wings), both(feet), both(hand), *[i.bone('head') for i in ice]]
    cheeks = both(drape(patch(oval(.165, .745, .036, .024, 9), 'blush', 0), head, lift=.006)).bone('head')
    late = face(head, .100, .815, .060, .076, color=eye, glow=deep, brow=deep, tilt=22) + grin(head, .715, .050, .014, (), .672)
    places = dict(root=(0, 0, 0), body=(0, 0, .45), head=(0, 0, .66), arm_L=(.12, -.10, .52), leg_L=(.07, -.03, .25), wing_L=(.07, .10, .60), blast=(-.18, -.30, .62))
    return solid, cheeks, late, burst(places['blast'], *(('#e3d4ff', '#ffffff', 'drop') if tails else ('#c9f4ff', '#ffffff', 'spike'))), places


def bird(skin='#4f6fc4', soft='#fff1cf', horn='#ffd23f', deep='#34488f', beak='#ff9d42'):
    """Round with anger, and charged: the horns are lightning."""
    body = ball((.345, .305, .385), (0, .03, .42), skin, 22, 14)
    body.bend(lambda x, y, z: (x * (1 + .10 * smooth(.5, .1, z)), y, z)).bone('body')
    mask = both(drape(patch(oval(.115, .60, .150, .155, 16), soft, 2), body, dome=.020)).bone('head')
    skull = join(body.copy(), mask)
    chest = drape(patch(curve([(-.19, .33), (0, .40), (.19, .33), (.15, .13), (0, .07), (-.15, .13)], 20, True), soft, 3), body, dome=.014)
    for z, xs in ((.29, (-.09, 0, .09)), (.21, (-.045, .045))):
        for x in xs:
            chest += drape(patch([(x - .028, z + .018), (x, z - .026), (x + .028, z + .018)], deep, 0), chest, lift=.006)
    chest.bone('body')
    hook = ball((.085, .135, .062), (0, -.33, .545), beak, 12, 9).bend(lambda x, y, z: (x * smooth(-.50, -.34, y) ** .5, y, z - 1.9 * max(0, -y - .36) ** 1.3))
    hook += ball((.062, .085, .036), (0, -.31, .488), mix(beak, 'red', .35), 10, 7)
    hook.bone('head')
    zag = [(.15, .02, .76), (.24, .0, .90), (.205, .0, .915), (.33, -.01, 1.12)]
    horns = both(tube(zag, [.062, .050, .044, .010], horn, 6, 18, .55, (0, 1, 0))).bone('head')
    tuft = join(*[cone((x, -.03, .78), (x * 2.2, .05, h), .045, deep, 6, .6) for x, h in ((0, .95), (.045, .90), (-.045, .90))]).bone('head')
    wing = ball((.075, .17, .235), (.35, .04, .42), deep, 12, 10).bend(lambda x, y, z: (x + .10 * smooth(.45, .2, z), y + .05 * smooth(.4, .2, z), z))
    wing += join(*[cone((.385, y, .27), (.47, y + .05, z), .050, c, 6, .5) for y, z, c in ((-.05, .17, deep), (.04, .12, horn), (.13, .16, deep))])
    wing.bone('wing_L')
    tail = join(*[cone((x, .28, .24), (x * 2.4, .52, .24 + abs(x)), .06, c, 7, .45) for x, c in ((0, deep), (.07, horn), (-.07, horn))]).bone('tail_1')
    toes = join(*[tube([(.13, -.06, .05), (.13 + k, -.19 + abs(k) * .5, .03)], [.034, .030], beak, 7, 4) for k in (-.07, 0, .07)]).bone('leg_L')
    solid = [body, hook, horns, tuft, both(wing), tail, both(toes)]
    late = face(skull, .120, .615, .062, .072, brow=deep, tilt=30)
    gape = both(drape(patch(oval(.25, .49, .042, .026, 9), 'blush', 0), skull, lift=.008)).bone('head')
    places = dict(root=(0, 0, 0), body=(0, .02, .12), head=(0, 0, .48), arm_L=(.3, 0, .5), leg_L=(.13, 0, .05), wing_L=(.30, .04, .58), tail_1=(0, .26, .25), blast=(-.14, -.48, .52))
    return solid, join(mask, chest, gape), late, burst(places['blast'], horn, '#fff6bf', 'bolt'), places


def dragon(skin='#e8a14f', soft='#fff0c9', deep='#b5632f', wing='#f4694f', fins=False):
    """Big, old and tired. Whoever wakes it should have a reason."""
    body = ball((.365, .32, .345), (0, .05, .35), skin, 22, 14)
    body.bend(lambda x, y, z: (x * (1 + .12 * smooth(.45, .10, z)), y * (1 + .1 * smooth(.45, .1, z)), z)).bone('body')
    neck = tube([(0, .02, .56), (0, -.05, .74)], [.21, .19], skin, 14, 5).bone(lambda x, y, z: {'body': smooth(.72, .6, z) + .01, 'head': smooth(.6, .72, z)})
    head = ball((.245, .225, .195), (0, -.08, .925), skin, 22, 13, 2.15)
    snout = ball((.195, .20, .108), (0, -.31, .835), skin, 18, 11, 2.35)
    skull = join(head, snout)
    skull.tint(soft, lambda x, y, z: .85 * smooth(.835, .775, z)).bone('head')
    bulbs = both(ball((.042, .040, .034), (.085, -.45, .912), skin, 8, 6)).bone('head')
    holes = both(drape(patch(oval(.088, .910, .016, .012, 7), deep, 0), join(bulbs, skull), lift=.005)).bone('head')
    if fins:
        horns = both(cone((.20, .0, .93), (.43, .08, 1.06), .085, wing, 8, .35) + cone((.20, .03, .88), (.42, .10, .87), .070, wing, 8, .35)).bone('head')
        ridge = [tube([(0, y, z) for y, z in ((-.14, 1.04), (-.04, 1.22), (.10, 1.16), (.17, .92))], [.03, .065, .06, .03], wing, 6, 12, .35, (1, 0, 0)).bone('head')]
    else:
        horns = both(tube([(.12, .0, 1.03), (.19, .08, 1.14), (.17, .15, 1.25)], [.048, .036, .012], soft, 8, 8)).bone('head')
        ridge = [join(*[cone((0, y, z), (0, y + .08, z + .10), .055, wing, 7, .5) for y, z in ((-.02, 1.06), (.10, 1.0), (.14, .86))]).bone('head')]
    beard = join(*[cone((x, -.36, .765), (x * 1.6, -.38, z), .032, soft, 6) for x, z in ((0, .64), (.06, .67), (-.06, .67))]).bone('head')
    ridge.append(join(*[cone((0, y, z), (0, y + .13, z + .06), .060, wing, 7, .5) for y, z in ((.30, .60), (.38, .44), (.41, .28))]).bone('body'))
    edge = curve([(.10, .52), (.34, .86), (.60, .90), (.55, .72), (.60, .58), (.45, .56), (.40, .42), (.26, .48)], 26, True)
    sail = cushion(edge, .036, wing, .016, 2, (), True).turn(90, 0, 0).move(0, .24, 0)
    sail += tube([(.12, .21, .52), (.34, .20, .86), (.61, .20, .91)], [.034, .030, .018], skin, 7, 10)
    arm = tube([(.28, -.10, .50), (.36, -.22, .38), (.27, -.33, .34)], [.080, .068, .068], skin, 9, 7)
    arm += join(*[ball(.024, (.25 + k, -.395, .33), soft, 6, 5) for k in (-.042, 0, .042)])
    tail = tube([(0, .22, .18), (.24, .36, .15), (.50, .30, .14), (.66, .10, .17), (.60, -.06, .20)], [.17, .13, .095, .065, .040], skin, 10, 16)
    tail += cone((.62, -.04, .20), (.50, -.20, .24), .075, wing, 7, .5)
    tail.bone(lambda x, y, z: {'body': smooth(.20, .04, x), 'tail_1': smooth(.04, .20, x) * smooth(.44, .28, x), 'tail_2': smooth(.28, .46, x) * smooth(.10, .24, y),
                               'tail_3': smooth(.24, .10, y) * (x > .35) + .001})
    solid = [body, neck, skull, bulbs, horns, beard, *ridge, both(sail.bone('wing_L')), both(arm.bone('arm_L')), tail, both(paw(.20, -.11, .135, skin, soft))]
    late = face(head, .120, 1.000, .054, .050, brow=deep, lid=.42, tilt=20) + grin(skull, .785, .150, .030, ((.090, .038), (-.090, .038)), .725)
    places = dict(root=(0, 0, 0), body=(0, .04, .14), head=(0, -.02, .68), arm_L=(.28, -.08, .48), leg_L=(.20, 0, .06), wing_L=(.12, .22, .54), tail_1=(.08, .26, .18), tail_2=(.36, .35, .15), tail_3=(.62, .18, .16),
                  blast=(-.14, -.58, .58))
    return solid, join(holes, belly(body, soft, .20, .31, .22, 4)), late, burst(places['blast'], *(('#9fe4ff', '#ffffff', 'drop') if fins else ('#ff8a2e', '#ffe27a', 'flame'))), places


# Each body with how it stands and moves.
BODIES = dict(
    Lizard=(lizard, dict(angry=True), dict(wide=.30)),
    Toad=(toad, dict(), dict(breaths=.75, bounce=.34, wide=.38, leap=.36)),
    Hedgehog=(hedgehog, dict(), dict(breaths=1.25, wide=.36, leap=.22, spin=-360, high=dict(lean=(40, 0, 0), look=(30, 0, 0), size=(.94, .94, 1.0)))),
    Moth=(moth, dict(), dict(hover=.10, flap=16, bounce=.18, wide=.20, fades=True, leap=.16, high=dict(wings=(62, 20)), hit=dict(wings=(-50, -45)))),
    Bird=(bird, dict(angry=True), dict(breaths=1.5, bounce=.30, wide=.36, leap=.28, high=dict(wings=(105, 0)))),
    Dragon=(dragon, dict(), dict(breaths=.5, bounce=.14, wide=.36, sleepy=True, high=dict(wings=(40, 20), lean=(-26, 0, 4)), long=.5)),
)
# The number of the model, its body, and how it differs.
MONSTERS = dict(
    Lizard=(56, 'Lizard', {}), LizardShell=(2, 'Lizard', dict(skin='#d94f4a', deep='#7d2f3c', soft='#ffd76a', shell=True)),
    LizardBlue=(57, 'Lizard', dict(skin='#4d6fb8', soft='#9fe8ff', crest='#3fa9ff', deep='#2c3f78', tip='#9cd8ff', coals='#2f7dff', flame='#d9f8ff')),
    Toad=(15, 'Toad', {}), ToadFin=(22, 'Toad', dict(skin='#6cc4e6', soft='#e9fbff', cap='#f58fb4', deep='#3f8fc0', cover='fin')),
    ToadMud=(60, 'Toad', dict(skin='#c19a6b', soft='#f6e6c4', cap='#7d5a3f', deep='#8a6642', cover='mud')),
    Hedgehog=(359, 'Hedgehog', {}), HedgehogRock=(4, 'Hedgehog', dict(skin='#e9c9a0', quill='#8d7f80', rocks=True)),
    Moth=(20, 'Moth', {}), MothMist=(508, 'Moth', dict(skin='#efe3ff', wing='#a984e0', deep='#7a5bb8', eye='#43306e', tails=True)),
    Bird=(36, 'Bird', {}),
    Dragon=(47, 'Dragon', {}), DragonSea=(49, 'Dragon', dict(skin='#4fb3b0', soft='#e5fff2', deep='#2b6f86', wing='#f2a04f', fins=True)),
    DragonStorm=(0, 'Dragon', dict(skin='#8f80c8', soft='#f0e8ff', deep='#4d4088', wing='#5c7ed0')),      # only in stories
)


def monster(name):
    _, of, looks = MONSTERS[name]
    make, still, ways = BODIES[of]
    solid, flush, late, shot, places = make(**looks)
    whole = shade(join(*solid), ground=None, reach=.4, much=.42, rays=24)
    return join(whole, flush, late, shot), bones(places), moods(but(CALM, **still), **ways)


BUNDLES = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'bundles')
TARGET, SIGNS = os.path.join(BUNDLES, 'characters'), os.path.join(BUNDLES, 'hud', 'IconTargetAtlas.atlas')


def write(name, path=TARGET):
    kit.clear()
    shape, places, acts = monster(name)
    rig = skeleton('monster', places)
    if MONSTERS[name][1] == name:                          # the others move with the first one's motions
        for action, (pose, seconds) in acts.items():
            act(rig, action, seconds, pose, 1 if seconds < 2 else 2, GROWING, JUMPING)
    body = build(shape, name, rig)
    export([rig, body], os.path.join(path, name + '.glb'))
    print(f'{name}: {shape.triangles()} triangles')
    return body


def portrait(name, path=TARGET, size=256):
    """The face on a coin, and a smaller one for the signs of the board."""
    kit.clear()
    shape, places, _ = monster(name)
    rig = skeleton('monster', places)
    act(rig, 'cross', 1, lambda t: posture(but(CALM, angry=True)), 10, GROWING, JUMPING)
    body = build(shape, name, rig)
    frozen(body, 'cross')
    body.hide_render = True
    eyes = shape.v[shape.w['eyes'] > .5]
    low, high = eyes.min(0), eyes.max(0)
    around = Euler((0, 0, math.radians(CALM['spin'][2]))).to_matrix() @ Vector((low + high) / 2)
    path = os.path.join(path, f'monster_{MONSTERS[name][0]:04}.png')
    preview(path, around - Vector((0, 0, .03)), (high[0] - low[0]) * 2.35, 6, 0, (size, size), 32, flat=True, cut_out=True)
    picture = coin(path)
    picture.scale(size // 2, size // 2)
    picture.filepath_raw = os.path.join(SIGNS, os.path.basename(path))
    picture.save()


def coin(path, light='#fff6dc', dark='#ffd98f', edge='line'):
    picture = bpy.data.images.load(path)
    size = picture.size[0]
    pixels = np.array(picture.pixels[:]).reshape(size, size, 4)
    named = lambda color: np.array([int(PALETTE.get(color, color)[i:i + 2], 16) / 255 for i in (1, 3, 5)])
    y, x = (np.mgrid[0:size, 0:size] + .5) / size * 2 - 1
    far, soft = np.hypot(x, y), 2 / size
    within = lambda radius: np.clip((radius - far) / soft + .5, 0, 1)[:, :, None]
    high = ((y + 1) / 2)[:, :, None]
    ground = named(dark) * (1 - high) + named(light) * high
    face = pixels[:, :, :3] * pixels[:, :, 3:] + ground * (1 - pixels[:, :, 3:])
    out = face * within(.88) + named(edge) * (1 - within(.88))
    picture.pixels[:] = np.concatenate([out, within(.98)], 2).ravel()
    picture.filepath_raw, picture.file_format = path, 'PNG'
    picture.save()
    return picture


if __name__ == '__main__':
    chosen = sys.argv[sys.argv.index('--') + 1:] if '--' in sys.argv else []
    for each in chosen or MONSTERS:
        write(each)
        if MONSTERS[each][0]:
            portrait(each)
