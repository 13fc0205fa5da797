"""The creek of the log trial: `blender -b -P creek.py` writes its bodies and where they lie; `-- place` only the latter.
Its logs float by themselves, so the game can let them bob and sink."""
import json
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import kit  # noqa: E402
from things import *  # noqa: E402,F403
from ruins import TARGET, node, write  # noqa: E402

LINES = (0.0, 1.75, 3.5)                       # how far from the near bank the three rows of logs float
ROWS = (-2.35, 0.0, 2.35)                      # left, middle, right
NEAR, FAR = -1.45, 5.05                        # where the banks begin
FALL = 4.35                                    # where the brook comes down

RED, AMBER, GOLD = '#e8604a', '#ff9d45', '#ffcb4f'
MEADOW, DRY, MOSS = '#c8cf62', '#eec163', '#9fbf58'
DEEP, STREAM, PALE = '#2f93ad', '#45b3c4', '#86dcd6'


def edge(x, k):
    return .20 * math.sin(x * .9 + k) + .11 * math.sin(x * 2.3 + 2 * k)


def brook(x, y):
    """Positive in the small water that joins from the fall."""
    return min(.62 + .10 * math.sin(y * 3) - abs(x - FALL - .12 * math.sin(y * 1.7)), 7.5 - y, y - FAR + 1.2)


def dry(x, y):
    """How far from the water, positive on land."""
    return max(NEAR + edge(x, 1) - y, min(y - FAR - edge(x, 3), -brook(x, y)))


def rise(x, y):
    d = dry(x, y)
    cliff = 1.75 * smooth(6.95, 7.35, y) * smooth(2.0, 3.0, x) if y > 6 else 0
    hill = .9 * smooth(7, 13, y) * (.7 + .3 * math.sin(x * .6)) if y > 6 else 0
    return -.45 + .80 * smooth(-.35, .34, d) + hill + cliff + .04 * math.sin(x * 2.1) * math.sin(y * 1.7) * smooth(.2, .8, d)


def place(shape, x, y, turn=0, size=1, z=None, sink=0.0):
    return shape.copy().scale(size).turn(0, 0, turn).move(x, y, (rise(x, y) if z is None else z) - sink)


def leaf(seed=0):
    """Of a maple, a little curled, with its stalk."""
    r = np.random.RandomState(seed)
    half = [(90, 1.08), (72, .74), (62, .80), (55, .56), (46, .78), (29, 1.08), (14, .74), (4, .80), (-9, .56), (-32, .78), (-60, .46)]
    ring = half + [(-90, .40)] + [(180 - a, k) for a, k in half[:0:-1]]
    ring = [(k * math.cos(math.radians(a)), k * math.sin(math.radians(a)), .24 * k * k * (.7 + .5 * math.sin(a + seed))) for a, k in ring]
    color = (RED, AMBER, GOLD, '#f47f3e')[r.randint(4)]
    out = loft([np.array(ring), np.array([(0, -.05, 0)])], color, (False, False))
    stalk = tube([(0, -.2, 0), (.05, -.95, .08)], .05, mix(color, 'trunk', .5), 3, 2, tips=False)
    return (out + stalk).turn(r.uniform(-14, 14), r.uniform(-14, 14), r.uniform(0, 360))


def maple(seed=0, color=RED, high=1.0):
    """A round one whose leaves are seen at its edge."""
    r = np.random.RandomState(seed)
    trunk = tube([(0, 0, -.1), (.05, 0, .5), (-.02, .02, 1.05 * high)], [.20, .13, .10], 'trunk', 8, 5, tips=False)
    balls = [(x, y, z * high + .35, s) for x, y, z, s in ((0, 0, 1.25, .72), (.50, .05, .92, .47), (-.50, -.04, .98, .50), (.08, -.36, .86, .44), (-.18, .12, 1.66, .44), (.30, .02, 1.52, .40))]
    crown = join(*[ball((s, s * .95, s * .86), (x, y, z), color, 12, 8).wobble(.02, .8, seed + i) for i, (x, y, z, s) in enumerate(balls)])
    lumps, leaves = [], []
    for i in range(60):
        x, y, z, s = balls[r.randint(len(balls))]
        d = r.normal(size=3) + (0, -.7, .30)
        d /= np.linalg.norm(d)
        at = np.array((x, y, z)) + d * s * (1, .95, .86)
        if i % 3 == 0:
            k = r.uniform(.13, .20)
            lumps.append(ball((k, k, k * .9), at - d * k * .55, color, 9, 6))
        else:
            one = leaf(i).scale(r.uniform(.10, .15))
            one.v = one.v @ np.array(Vector((0, 0, 1)).rotation_difference(Vector(d + (0, -.3, .2))).to_matrix()).T
            leaves.append(one.move(*(at + d * .045)))
    whole = crown + join(*lumps)
    deep, light = mix(color, {RED: '#b8404a', AMBER: '#e0603a', GOLD: '#f08c3c'}[color], .62), mix(color, '#fff2b8', .40)
    whole.paint(lambda x, y, z: mix(deep, light, smooth(.75 * high, 2.35 * high, z + .25 * math.sin(x * 5 + seed) * .6)))
    leaves = join(*leaves).paint(lambda x, y, z: mix(mix(color, light, .15 + .5 * smooth(.8 * high, 2.3 * high, z)), color, .3))
    return shade(trunk + whole, reach=.6, much=.9) + leaves


def log(seed=0, long=2.0):
    """Afloat, cut at a slant, so that its rings are seen from above."""
    r = np.random.RandomState(seed)
    way = (-1, 1)[seed % 2] * r.uniform(5, 13)
    xs = np.array([-1, -.985, -.94, -.6, -.2, .2, .6, .94, .985, 1]) * long / 2
    wide = np.array([.22, .285, .315, .32, .305, .315, .31, .315, .285, .22]) * r.uniform(.97, 1.06)
    turned = [(a, 1 + .04 * math.sin(5 * a + seed)) for a in (2 * math.pi * i / 24 for i in range(24))]
    loops = [np.array([(x - math.copysign(.34 * (w * k * math.sin(a) + .1) * (abs(x) > .9), x), -w * k * math.cos(a), w * k * math.sin(a)) for a, k in turned]) for x, w in zip(xs, wide)]
    out = loft(loops, 'wood', (True, True))
    out.f = [f[::-1] for f in out.f]                                      # its outside looks out

    def bark(x, y, z):
        around = math.atan2(z, -y)
        groove = (.5 + .5 * math.sin(around * 8 + .8 * math.sin(x * 4 + seed)))
        return mix(mix('trunk', '#6f4630', .5 * groove), mix('plank', '#ffcf8f', .35 * groove), smooth(-.05, .33, z) * (.55 + .45 * groove))
    out.paint(bark)
    for end in (-1, 1):                                                   # the cut, with its rings
        for k, color in ((1.0, 'plank'), (.88, '#ffe9c0'), (.60, 'plank'), (.50, '#ffe9c0'), (.24, 'plank'), (.14, '#ffe9c0')):
            disc = [(end * (long / 2 + .004 + .006 * (1 - k)) - end * .34 * (.262 * k * math.sin(a) + .1), -.262 * k * math.cos(a), .262 * k * math.sin(a)) for a in (2 * math.pi * i / 20 for i in range(20))]
            out += loft([np.array(disc), np.array([np.mean(disc, 0)])], color, (False, False)) if end > 0 else loft([np.array(disc[::-1]), np.array([np.mean(disc, 0)])], color, (False, False))
    more = []
    for _ in range(2 + seed % 2):                                          # moss on top, at one end
        x = r.choice((-1, 1)) * r.uniform(.45, .72)
        more.append(ball((r.uniform(.12, .20), .15, .05), (x, r.uniform(-.08, .1), .295), 'leaf', 10, 5).fade('bush', '#c6dd62'))
    if seed % 3 == 0:
        twig = tube([(.50, .02, .25), (.55, .03, .45), (.67, .02, .56)], [.045, .035, .02], 'trunk', 6, 5)
        more += [twig, leaf(seed + 3).scale(.20).turn(60).move(.71, -.02, .60)]
    if seed % 3 == 1:
        for x, s in ((-.52, 1.2), (-.66, .8)):
            more.append(join(spin(((.035, 0), (.03, .10)), 'cream', 8), spin(((.02, .08), (.095, .085), (.085, .14), (.01, .175)), 'red', 12)).scale(s).move(x, -.10, .27))
    return shade(join(out, *more), ground=None, reach=.35, much=.8).turn(0, 0, way), way


def ring(rx, ry, thick, color='foam', gap=0.0, seed=0):
    """A line on the water."""
    a0 = .6 + seed
    line = [(rx * math.cos(a), ry * math.sin(a), 0) for a in np.linspace(a0, a0 + 2 * math.pi - gap, 40)]
    return tube(line, [thick * .4] + [thick] * 8 + [thick * .4], color, 4, 44, .2, tips=False)


def around_log(turn=0, chosen=False):
    """The water that it pushes aside; golden where the player may tap."""
    square = lambda a, p: math.copysign(abs(a) ** p, a)
    line = [(1.09 * square(math.cos(a), .45), .40 * square(math.sin(a), .6), .012) for a in np.linspace(0, 2 * math.pi, 48)]
    return tube(line, .060 if chosen else .028, '#ffe27a' if chosen else 'foam', 4, 64, .2, tips=False).turn(0, 0, turn)


def stream(x0, y0, x1, y1):
    """The water: light at the banks, with long streaks of the current."""
    shore = lambda x, y: -dry(x, y) - .20
    inside = lambda x, y: shore(x, y) + .45

    def color(x, y, d):
        d = shore(x, y)
        streak = math.sin(y * 3.1 + .9 * math.sin(x * .55 + y * .8)) * .5 + .5
        base = mix(mix(PALE, STREAM, smooth(.0, .7, d)), DEEP, smooth(.5, 2.6, d) * (.55 + .35 * streak))
        warm = smooth(2.3, 0.1, FAR - y) * .26 * (.5 + .5 * math.sin(x * 1.9 + 1.5 * math.sin(y * 4)))
        return mix(base, '#ffe9a8', max(0, warm) * smooth(.15, .6, d))          # trees look into it
    out = land((x0, y0, x1, y1), .19, [(inside, color)], lambda x, y: 0)
    for a, b, line in ((x0, x1, lambda x: NEAR + edge(x, 1) + .21), (x0, FALL - .82, lambda x: FAR + edge(x, 3) - .21), (FALL + .82, x1, lambda x: FAR + edge(x, 3) - .21)):
        n = int((b - a) * 9)                                               # foam along both banks
        xs = np.linspace(a, b, n)
        out += tube([(x, line(x) + .03 * math.sin(5 * x), .014) for x in xs], [(.034 + .026 * math.sin(x * 2.3 + 2 * math.sin(x))) * smooth(0, .6, min(x - a, b - x)) + .002 for x in xs], 'foam', 4, n, .2, tips=False)
    return out


def strokes(seed=3, many=34):
    r, out = np.random.RandomState(seed), []
    while len(out) < many:
        x, y = r.uniform(-8, 8), r.uniform(NEAR + .5, FAR - .5)
        if any(abs(y - line) < .52 and min(abs(x - row) for row in ROWS) < 1.5 for line in LINES):
            continue
        long = r.uniform(.35, 1.0)
        line = [(k * long, .05 * math.sin(3 * k + x), .015) for k in np.linspace(-1, 1, 9)]
        out.append(tube(line, [.006, .024, .026, .006], 'foam', 4, 12, .25, tips=False).move(x, y))
    return join(*out)


def cliff():
    """Stones, and the brook over them."""
    r, out = np.random.RandomState(4), []
    for i, (x, z, s) in enumerate([(-1.25, .25, .62), (1.3, .28, .66), (-1.05, .95, .55), (1.12, 1.0, .55), (-1.5, 1.5, .48), (1.55, 1.5, .5), (-.78, 1.55, .34), (.82, 1.55, .36),
                                   (-2.1, .6, .6), (2.2, .6, .62), (-2.3, 1.3, .45), (2.4, 1.35, .45)]):
        out.append(ball((s * 1.05, s * .7, s * .72), (x, -.1 + .1 * r.rand(), z), 'stone', 11, 7, 2.8).wobble(.03, .6, i).fade('#a58f92', '#f0e2cf'))
        if i % 3 != 2:
            out.append(ball((s * .62, s * .40, s * .14), (x, -.12, z + s * .66), 'bush', 10, 4).fade('bush', '#cfd862'))
    rows = []
    for z, y in ((1.98, .9), (1.94, .3), (1.86, -.10), (1.60, -.38), (1.0, -.50), (.3, -.56), (-.05, -.60)):
        wide = .56 + .05 * math.sin(z * 5) + .10 * smooth(.6, 0, z)
        rows.append([(wide * k, y - .05 * math.cos(k * 7), z) for k in np.linspace(-1, 1, 22)])
    n = len(rows[0])
    points = [p for row in rows for p in row]
    faces = [(i * n + j, (i + 1) * n + j, (i + 1) * n + j + 1, i * n + j + 1) for i in range(len(rows) - 1) for j in range(n - 1)]
    fall = Shape(points, faces, STREAM)
    fall.f = [f[::-1] for f in fall.f]
    fall.paint(lambda x, y, z: mix(mix(STREAM, PALE, .5 + .5 * math.sin(x * 9 + .4 * z)), 'foam', .25 + .65 * (math.sin(x * 23 + 1.3 * math.sin(z * 2)) > .15)))
    spray = [ball((s, s * .8, s * .62), (x, -.78 + .12 * math.sin(x * 9), .02), 'foam', 9, 6).fade(PALE, 'white')
             for x, s in ((-.6, .20), (-.32, .27), (0, .24), (.3, .28), (.58, .2), (-.1, .18), (.75, .13), (-.78, .13))]
    return shade(join(*out), reach=.5) + fall + join(*spray)


def chest(lid=0):
    """Lid: degrees that it stands open."""
    deep = .56
    body = block(.92, deep, .40, 'wood', .06).fade('trunk', 'plank')
    top = loft([np.array([(x, deep / 2 * s * math.cos(a), .25 * s * math.sin(a)) for a in np.linspace(0, math.pi, 12)]) for x, s in ((-.475, .9), (-.45, 1.02), (-.2, 1.03), (.2, 1.03), (.45, 1.02), (.475, .9))], 'wood', (True, True))
    top.paint(lambda x, y, z: mix('wood', 'plank', smooth(.0, .22, z) + .12 * math.sin(y * 40)))
    bands = Shape([], [])
    for x in (-.31, .31):
        bands += tube([(x, deep / 2 * 1.06 * math.cos(a), .262 * math.sin(a)) for a in np.linspace(.02, math.pi - .02, 12)], .042, GOLD, 6, 18, .55, (1, 0, 0))
        body += block(.085, deep + .05, .38, GOLD, .02, (x, 0, .01))
    top += bands
    body += block(.98, deep + .05, .055, GOLD, .02, (0, 0, .36))
    paw = [ball((.055, .03, .045), (0, -.34, .30), 'line', 9, 5), *[ball((.02, .02, .024), (x, -.345, z), 'line', 7, 5) for x, z in ((-.055, .355), (-.02, .378), (.02, .378), (.055, .355))]]
    lock = ball((.125, .05, .125), (0, -.305, .32), 'yellow', 14, 8) + join(*paw)
    top = top.move(0, -deep / 2).turn(-lid).move(0, deep / 2, .42)
    if lid:
        inner = block(.80, deep - .12, .05, '#fff3b0', .02, (0, 0, .36))
        r = np.random.RandomState(3)
        treasure = [ball((.085, .085, .075), (r.uniform(-.32, .32), r.uniform(-.16, .16), .43), c, 9, 6) for c in (GOLD, 'yellow', 'flower', 'scarf', GOLD, 'yellow', RED, 'yellow', GOLD, 'flower')]
        body += inner + join(*treasure)
    return shade(body + top + lock, reach=.35, much=.8)


def blanket():
    """Checked, for the friends who wait there."""
    n, m, out = 16, 10, []
    spot = lambda i, j: ((i / n - .5) * 3.5, FAR + 1.20 + (j / m - .5) * 1.55)
    at = lambda i, j: (*spot(i, j), rise(*spot(i, j)) + .060 + .012 * math.sin(i * 1.3) * math.cos(j * 1.1) - .035 * (i in (0, n) or j in (0, m)))
    points = [at(i, j) for j in range(m + 1) for i in range(n + 1)]
    faces = [(j * (n + 1) + i, j * (n + 1) + i + 1, (j + 1) * (n + 1) + i + 1, (j + 1) * (n + 1) + i) for j in range(m) for i in range(n)]
    out = Shape(points, faces, 'cream')
    for k, c in enumerate(out.c):
        c[:] = rgb((mix('cream', RED, .06), mix('cream', RED, .50), mix(RED, 'red', .4))[(k % n) % 2 + (k // n) % 2])
    return out


def lantern():
    out = spin(((.10, .0), (.17, .04), (.19, .16), (.17, .28), (.10, .32)), '#ffe6a0', 14).glow()
    return out + spin(((.11, .31), (.12, .36), (.03, .37)), 'red', 12) + spin(((.12, -.02), (.12, .02), (.02, .03)), 'red', 12)


def reed(seed=0):
    r, out = np.random.RandomState(seed), []
    for i in range(6):
        x, h = r.uniform(-.16, .16), r.uniform(.45, .85)
        lean = r.uniform(-.22, .22)
        out.append(tube([(x, 0, 0), (x + lean * .3, 0, h * .6), (x + lean, -.02, h)], [.028, .022, .006], 'leaf', 5, 5).fade('bush', DRY))
        if i % 2:
            out.append(ball((.035, .035, .11), (x + lean * .55, -.01, h * .92), 'trunk', 7, 6))
    return join(*out)


def duck(size=1.0, color='white'):
    body = ball((.17, .25, .13), (0, 0, .06), color, 14, 9).bend(lambda x, y, z: (x, y, z + .55 * max(0, y - .06)))
    head = ball((.105, .11, .105), (0, -.19, .25), color, 12, 9)
    bill = ball((.050, .065, .022), (0, -.31, .235), 'orange', 9, 5)
    eyes = join(*[ball((.014, .014, .018), (x, -.275, .275), 'eye', 6, 5) for x in (-.062, .062)])
    wings = join(*[ball((.035, .13, .075), (x, .03, .10), mix(color, 'sand_wet', .35), 9, 6) for x in (-.155, .155)])
    return shade(join(body, head, wings), ground=None, reach=.2).scale(size) + (bill + eyes).scale(size)


CAT, FRIENDS = (-.4, 6.0), ((-1.15, 5.85, 'CatBlue', 14), (1.2, 5.85, 'CatSnow', -16))
BOX = (-10.5, -9, 10.5, 17)


def banks():
    r = np.random.RandomState(11)
    still = []
    put = lambda shape, x, y, turn=0, size=1, **more: still.append(place(shape, x, y, turn, size, **more))
    trees = [maple(i, c, h) for i, (c, h) in enumerate(((RED, 1.0), (AMBER, 1.08), (GOLD, .95)))]
    for i, (x, y, k, s) in enumerate([(-3.0, 7.0, 0, 1.25), (-5.1, 6.5, 2, 1.2), (-7.2, 6.3, 1, 1.3), (.9, 7.9, 1, 1.3), (-1.1, 8.6, 2, 1.35), (2.1, 8.9, 0, 1.2), (7.4, 6.4, 0, 1.25), (8.9, 7.6, 2, 1.3),
                                      (-4.2, 9.0, 0, 1.4), (-6.6, 9.3, 1, 1.4), (4.6, 10.6, 2, 1.5), (7.4, 10.2, 1, 1.5), (-2.2, 11.2, 1, 1.6), (1.2, 11.6, 0, 1.6), (-8.9, 8.3, 0, 1.3),
                                      (-5.3, 12, 2, 1.7), (3.2, 13.6, 1, 1.8), (-1.2, 14.2, 2, 1.8), (6.4, 13.6, 0, 1.8), (-8.4, 12.4, 1, 1.6)]):
        put(trees[k], x, y, 0, s)
    put(cliff(), FALL, 7.15, 0, 1, z=.0)
    for i, (x, y, s) in enumerate([(-6.5, NEAR - .1, .9), (-3.9, NEAR - .05, .62), (4.3, NEAR - .1, .8), (6.3, NEAR + .1, .6), (-4.4, FAR + .1, .75), (-6.6, FAR - .1, .9), (2.95, FAR + .15, .6), (5.6, FAR + .1, .7), (-2.2, FAR + .2, .45)]):
        put(rock(i).turn(0, 0, i * 50), x, y, 0, s, z=-.05)
    for i, (x, y) in enumerate([(-5.2, NEAR - .1), (5.3, NEAR - .15), (-5.6, FAR + .05), (6.7, FAR + .05), (-7.9, NEAR + .1)]):
        put(reed(i), x, y, 0, 1.0, z=.05)
    for i, (x, y, s) in enumerate([(-6.1, -3.3, .9), (5.9, -3.5, .85), (-3.2, 6.0, .55), (1.8, 6.5, .5), (6.2, 5.9, .7)]):
        b = bush(i, None)
        put(b.paint(lambda x, y, z: mix(MOSS, DRY, smooth(.1, .75, z))).tint(AMBER, .25), x, y, 0, s)
    still.append(blanket())
    for x in (-1.75, 1.65):                                                # lanterns for the evening
        post = tube([(0, 0, -.1), (0, 0, 1.15), (.10, 0, 1.32), (.30, 0, 1.30)], [.055, .045, .04, .03], 'trunk', 7, 8)
        put(post + lantern().scale(1.0).move(.30, 0, .90), x, FAR + 1.55, 0 if x < 0 else 180, 1)
    leaves = []
    while len(leaves) < 300:
        x, y = r.uniform(BOX[0], BOX[2]), r.uniform(BOX[1], 9.5)
        d = dry(x, y)
        if (-.35 < d < .12) or (d < 0 and r.rand() > .42):
            continue
        if d < 0 and any(abs(y - line) < .5 and min(abs(x - row) for row in ROWS) < 1.25 for line in LINES):
            continue
        leaves.append(leaf(len(leaves)).scale(r.uniform(.10, .165)).move(x, y, rise(x, y) + .03 if d > 0 else .03))

    def soil(x, y, d):
        patch_ = .5 + .5 * math.sin(x * 1.3 + 1.2 * math.sin(y * 1.1)) * math.cos(y * .9 + .5 * x)
        return mix(MOSS, mix(MEADOW, DRY, patch_), smooth(.25, 1.2, d))
    path = lambda x, y: .42 + .05 * math.sin(y * 4) - abs(x - .22 * math.sin(y * .9)) if y < NEAR else -1
    bare = land(BOX, .3, [(lambda x, y: min(path(x, y), dry(x, y) - .1, 1 if y < 0 else FAR + 1 - y), 'sand'),
                          (lambda x, y: dry(x, y) - .22, lambda x, y, d: soil(x, y, d)), (lambda x, y: dry(x, y) + .1, 'sand_wet'), (lambda x, y: 9, mix('sand_wet', STREAM, .5))], rise)
    return join(shade(bare, still, None, 1.0, .8, 20), *still, *leaves)


def body(name, mesh, **more):
    """Seen from both sides, as leaves are."""
    return {'Name': name, 'MeshRenderer': {'Mesh': mesh, 'Materials': ['Creek']}, **more}


def lay():
    """Where everything lies, as the game reads it."""
    at_ = lambda x, y, z: (x, z, y)
    logs = [{**node(f'Line{i + 1}', at_(0, line, 0)), 'Children': [
        {**node(f'Log{j + 1}', at_(row, 0, 0)), 'Children': [body('Wood', f'CreekLog{(i * 3 + j) % 3 + 1}'), {**body('Wash', 'CreekWash'), 'Transform': {'Position': [0, .03, 0]}}, {**body('Chosen', 'CreekWashChosen', Active=False), 'Transform': {'Position': [0, .035, 0]}}]}
        for j, row in enumerate(ROWS)]} for i, line in enumerate(LINES)]
    friends = [{'Name': f'Friend{i + 1}', 'Animator': {'Controller': 'CompanionMotion'}, 'Transform': {'Position': [x, round(rise(x, y), 3), y], 'Angles': [0, 180 - turn, 0]},
                'Children': [{'Name': 'Body', 'Transform': {'Angles': [0, 180, 0]}, 'SkinnedMeshRenderer': {'Mesh': cat, 'Materials': ['Felt']}}]} for i, (x, y, cat, turn) in enumerate(FRIENDS)]
    scene = {'Name': 'LogTrialField', 'Transform': {'Position': [600, 0, 0]}, 'LogTrialRender': {
        'Eye': './Eye', 'Avatar': './Cat/Avatar', 'Cat': './Cat', 'Sounds': './Cat', 'Shut': './Chest/Shut', 'Open': './Chest/Open', 'Ducks': './Ducks', 'NearBank': './NearBank', 'FarBank': './FarBank',
        'Friends': [f'./Friend{i + 1}' for i in range(len(FRIENDS))], 'LogList': [{'Logs': [f'./Logs/Line{i + 1}/Log{j + 1}' for j in range(3)]} for i in range(3)]}, 'Children': [
            {'Name': 'Eye', 'Transform': {'Angles': [35, 0, 0]}, 'Camera': {'Orthographic': True, 'OrthographicSize': 3.7, 'NearPlane': 1, 'FarPlane': 90, 'Clearing': 'Color', 'Background': [1, .875, .62, 1], 'KeepsStill': True, 'Depth': 1}},
            body('Banks', 'CreekBanks'), body('Water', 'CreekWater'), {**node('Chest', at_(0, FAR + 1.15, rise(0, FAR + 1.15) + .03)), 'Children': [body('Shut', 'CreekChest'), body('Open', 'CreekChestOpen', Active=False)]},
            {**body('Ducks', 'CreekDucks'), 'Transform': {'Position': [-4.4, 0, 1.95]}}, {'Name': 'Logs', 'Children': logs}, *friends,
            node('NearBank', at_(0, NEAR - .55, rise(0, NEAR - .55))), node('FarBank', at_(-.95, FAR + .55, rise(-.95, FAR + .55))),
            {**node('Cat', at_(0, NEAR - .55, 0)), 'LogTrialMewkinSoundEvent': {}, 'Children': [{'Like': 'BLTIN_Avatar', 'Transform': {'Angles': [0, 16, 0], 'Scale': [1.26] * 3}}]}]}
    with open(os.path.join(TARGET, 'LogTrialField.template'), 'w') as file:
        file.write(json.dumps([scene]).replace('{"Name": ', '\n{"Name": ').replace('[\n', '[', 1) + '\n')


def main():
    lay()
    if sys.argv[-1] == 'place':
        return
    kit.FINE = .75
    write('CreekBanks', [banks()])
    write('CreekWater', [stream(*BOX[:2], BOX[2], 7.4) + strokes()])
    kit.FINE = 1
    for i in range(3):
        one, way = log(i + 1)
        write(f'CreekLog{i + 1}', [one.turn(0, 0, -way)])
    write('CreekWash', [around_log()])
    write('CreekWashChosen', [around_log(chosen=True)])
    write('CreekChest', [chest().scale(1.15)])
    write('CreekChestOpen', [chest(74).scale(1.15)])
    write('CreekDucks', [join(place(duck(1.15), 0, 0, 58, 1, 0), *[place(duck(.66, '#ffe27a'), x, y, 66 + 20 * (x > -1), 1, 0) for x, y in ((-.67, .07), (-1.17, .27), (-1.7, .11))])])


if __name__ == '__main__':
    clear()
    main()
