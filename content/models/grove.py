"""What stands on the second land of the island, behind the bridge: the dance stage, the grill and the park."""
from things import *  # noqa: F401,F403


def planks(count, wide, deep, old, seed=2, high=lambda t: 0, tilt=lambda t: 0):
    """A floor of boards along y, from 0 on. Old ones have gaps."""
    r, parts = np.random.RandomState(seed), []
    for i in range(count):
        if old and r.uniform() < .3:
            continue
        t = (i + .5) / count
        loose = r.uniform(-9, 9) if old else r.uniform(-1, 1)
        board_ = block(wide + r.uniform(-.06, .06), deep * .9, .09, mix('#a08d78' if old else 'plank', 'cream', r.uniform(0, .28)), .025)
        parts.append(board_.turn(tilt(t) + (loose if old else 0), 0, loose * .5).move(0, (i + .5) * deep, high(t)))
    return parts


BRIDGE = 6.6                                                     # its length
bow = lambda t: .34 + .62 * math.sin(math.pi * t)


def bridge(old=False):
    """Over the water between the two lands, along y."""
    wood = '#7d6a58' if old else 'wood'
    slope = lambda t: math.degrees(math.atan(.62 * math.pi * math.cos(math.pi * t) / BRIDGE))
    parts = planks(23, 1.5, BRIDGE / 23, old, 6, bow, slope)
    for x in (-.72, .72):
        line = [(x, t * BRIDGE, bow(t) + .52) for t in np.linspace(0, 1, 9)]
        for k, (_, y, z) in enumerate(line[::2]):
            post = tube([(x, y, z - 1.5), (x, y, z + .08)], [.085, .07], wood, 7, 3)
            parts += [] if old and k in (1, 3) else [post, ball(.1, (x, y, z + .12), 'cream' if not old else wood, 7, 5)]
        if not old:
            parts.append(tube(line, .05, 'red', 6, 14))
    return shade(join(*parts), reach=.4, ground=-.1)


def deck():
    """What one walks on, and nobody sees. It runs out over the ground on both sides."""
    rows = [[(x, t * BRIDGE, bow(t) + .04 if 0 <= t <= 1 else .01) for x in (-.62, .62)] for t in (-.12, *np.linspace(0, 1, 12), 1.12)]
    points = [p for row in rows for p in row]
    return Shape(points, [(2 * i, 2 * i + 1, 2 * i + 3, 2 * i + 2) for i in range(len(rows) - 1)])


def stage(old=False):
    """A round floor before a shell of wood, where the cats dance."""
    floor = spin(((1.78, 0), (1.8, .16), (1.72, .26), (.02, .26)), '#a08d78' if old else 'plank', 26)
    boards = [block(.285, 2 * math.sqrt(1.7 ** 2 - (abs(x) + .1) ** 2), .05, mix('#a08d78' if old else 'plank', 'cream', .1 + .2 * (i % 2)), .02, (x, 0, .222))
              for i, x in enumerate(np.linspace(-1.45, 1.45, 11))]
    parts = [floor, *boards, spin(((1.95, 0), (1.93, .1), (1.7, .12)), 'stone', 26)]
    shell = ('red', 'cream', 'scarf', 'cream', 'yellow', 'cream', 'red')
    for i, color in enumerate(shell):
        a0 = math.pi * (.14 + .72 * i / 7)
        if old and i in (2, 5):
            continue
        at = lambda a, r: (r * math.cos(a), r * math.sin(a))
        line = [(*at(a0 + .16, 1.62), .2), (*at(a0 + .16, 1.7), 1.1), (*at(a0 + .16, 1.3), 1.95), (*at(a0 + .16, .75), 2.3)]
        parts.append(tube(line, [.34, .36, .3, .12], mix(color, '#9a8b78', .6) if old else color, 8, 9, .28, up=(0, 0, 1)))
    if not old:
        parts.append(star(.34).turn(90).move(0, .62, 2.42))
        for side in (-1, 1):
            box = block(.5, .42, .78, 'trunk', .07).move(side * 1.42, -.25, .26)
            cones = [spin(((.16, 0), (.17, .03), (.05, .02)), 'cream', 12).turn(90).move(side * 1.42, -.47, z) for z in (.5, .84)]
            parts += [box, *cones]
    else:
        parts += [ball((s, s, s * .8), (x, y, .3), 'bush', 8, 5).wobble(.03, .3).fade('leaf_deep', '#93a95a')
                  for x, y, s in ((-1.3, .6, .34), (1.2, -.9, .26), (.4, .9, .3))]
    return shade(join(*parts), reach=.6)


def star(size):
    points = [(size * (1 if i % 2 == 0 else .45) * math.sin(math.pi * i / 5), size * (1 if i % 2 == 0 else .45) * math.cos(math.pi * i / 5))
              for i in range(10)]
    return cushion(points, .14, 'yellow', .05)


def grill(old=False):
    """A roof of straw over a long fire, with skewers on it."""
    wood, straw = ('#7d6a58', '#a89a6c') if old else ('trunk', 'straw')
    parts = []
    for x in (-1.25, 1.25):
        for y in (-.55, .75):
            parts.append(tube([(x, y, 0), (x, y, 1.62)], [.1, .085], wood, 8, 3))
    roof = join(*[tube([(x, .1, 2.42 - .02 * abs(x)), (x * 1.02, side * .75 + .1, 1.98), (x * 1.04, side * 1.3 + .1, 1.5)], [.17, .2, .13], straw, 7, 5, .55)
                  for x in np.linspace(-1.5, 1.5, 12) for side in (-1, 1)])
    for side in (-1, 1):                                         # no gap shows the sky
        parts.append(block(3.0, 1.62, .08, mix(straw, 'trunk', .4), .03).turn(-33 * side).move(0, .1 + side * .66, 1.93))
    parts.append(roof.wobble(.02, .4, 3).fade(mix(straw, 'trunk', .35), mix(straw, 'cream', .25)))
    parts.append(tube([(-1.65, .1, 2.44), (1.65, .1, 2.44)], .1, mix(straw, 'trunk', .3), 8, 3))
    parts.append(block(2.1, .62, .62, '#8d8378' if old else 'stone', .08).move(0, -.05))
    parts.append(block(1.9, .44, .07, '#4a352c', .02).move(0, -.05, .62))
    if old:
        parts += [ball((s, s, s * .8), (x, y, .15), 'bush', 8, 5).wobble(.03, .3).fade('leaf_deep', '#93a95a')
                  for x, y, s in ((-1.0, -.5, .3), (.9, -.6, .25), (1.3, .4, .3))]
        return shade(join(*parts).scale(1, 1, .78), reach=.7)
    for x in np.linspace(-.75, .75, 5):
        parts.append(tube([(x, -.5, .76), (x, .34, .76)], .018, 'cream', 4, 2))
        parts += [ball((.095, .1, .085), (x, y, .78), color, 8, 5, 2.5) for y, color in ((-.3, '#b5673a'), (-.1, '#d98d4a'), (.1, '#b5673a'))]
    flag = cushion([(-.5, -.26), (.5, -.26), (.5, .26), (-.5, .26)], .05, 'red', .02).turn(90).move(0, -1.22, 1.55)
    fish = [ball((.17, .04, .1), (.0, -1.28, 1.55), 'cream', 9, 6), ball((.07, .04, .1), (.2, -1.28, 1.55), 'cream', 7, 5)]
    return shade(join(*parts, flag, *fish), reach=.7)


def slide(old=False):
    """A tower with a slide, for whoever is still young."""
    wood = '#8a7866' if old else 'wood'
    parts = [tube([(x * 1.06, y * 1.06, 0), (x, y, 1.5 if old and x > 0 else 2.1)], [.1, .08], wood, 8, 3) for x in (-.55, .55) for y in (-.1, 1.0)]
    parts.append(block(1.35, 1.35, .12, mix(wood, 'cream', .3), .03).move(0, .45, 1.2))
    if not old:
        cone_ = spin(((.35, 2.1), (1.08, 2.02), (1.1, 2.14), (.55, 2.6), (.04, 3.0)), 'scarf', 12)
        parts.append(cone_.paint(lambda x, y, z: 'cream' if int((math.atan2(y, x) + math.pi) / math.tau * 12) % 2 else 'red').move(0, .45))
        parts += [tube([(-.55, y, 1.62), (.55, y, 1.62)], .04, 'yellow', 6, 3) for y in (1.0,)]
    color = '#9fb3b8' if old else 'shallow'
    line = [(0, -.2, 1.27), (0, -.75, 1.05), (0, -1.45, .48), (0, -2.1, .2), (0, -2.6, .17)]
    parts.append(tube(line, .36, color, 8, 12, .18))
    for x in (-.36, .36):
        parts.append(tube([(x, y, z + .13) for _, y, z in line], .075, 'yellow' if not old else wood, 6, 12))
    parts += [tube([(-.62, 1.1 + .0 * k, z), (.62, 1.1, z)], .045, wood, 5, 2) for k, z in enumerate((.3, .6, .9))]
    if old:
        parts += [ball((s, s, s * .8), (x, y, .15), 'bush', 8, 5).wobble(.03, .3).fade('leaf_deep', '#93a95a')
                  for x, y, s in ((-.8, -.5, .3), (.6, -1.9, .3), (.9, .8, .34))]
    return shade(join(*parts), reach=.6)
