"""The park: its gate, the slide, the double swing, what stood in the way, and the cart that held the pigs up."""
from things import *  # noqa: F401,F403
from ships import paw

GREY, MOSS = '#a59a86', '#93a95a'


def weeds_(spots, seed=1):
    return [ball((s, s, s * .85), (x, y, s * .5), 'bush', 8, 5).wobble(.03, .3, seed + i).fade('leaf_deep', MOSS) for i, (x, y, s) in enumerate(spots)]


def canopy(radius, low, high, colors=('cream', 'red')):
    roof = spin(((radius * .35, low + .08), (radius, low), (radius * 1.02, low + .12), (radius * .52, low + (high - low) * .6), (.04, high)), 'scarf', 12)
    return roof.paint(lambda x, y, z: colors[int((math.atan2(y, x) + math.pi) / math.tau * 12) % 2], True) + ball(.1, (0, 0, high), 'yellow', 8, 6)


def trough(line, wide, color, rail):
    """A slide along the line, with raised sides."""
    out = tube(line, wide, color, 8, 14, .2)
    for side in (-1, 1):
        out += tube([(x + side * wide, y, z + .12) for x, y, z in line], .07, rail, 6, 14)
    return out


# Where one slides: from the top down, for cats and for pigs
SLIDE = [(0, -.25, 1.37), (0, -.8, 1.14), (0, -1.55, .52), (0, -2.2, .22), (0, -2.75, .18)]
SLIDE_SMALL = [(1.15, -.05, .92), (1.15, -.5, .78), (1.15, -1.15, .34), (1.15, -1.7, .17), (1.15, -2.05, .15)]


def park_slide(old=False):
    """A tower with a slide for cats, and a low one for pigs beside it."""
    wood, deck = ('#8a7866', '#a08d78') if old else ('wood', 'plank')
    parts = [tube([(x * 1.06, y + .02, 0), (x, y, 1.6 if old and x > 0 else 2.6)], [.1, .08], wood, 8, 3) for x in (-.55, .55) for y in (-.1, 1.0)]
    parts += [block(1.35, 1.35, .12, mix(deck, 'cream', .2), .03).move(0, .45, 1.28)]
    parts += [tube([(x, .05, 0), (x, .05, .85)], [.08, .07], wood, 7, 3) for x in (.85, 1.45)] + [tube([(x, .8, 0), (x, .8, .85)], [.08, .07], wood, 7, 3) for x in (.85, 1.45)]
    parts += [block(.8, .95, .1, mix(deck, 'cream', .35), .03, (1.15, .42, .82))]
    parts += [beam((-.42, 1.15 + .45 * (1 - t), 1.3 * t), (.42, 1.15 + .45 * (1 - t), 1.3 * t), .045, wood) for t in (.2, .4, .6, .8)]
    parts += [beam((x, 1.62, 0), (x, 1.08, 1.42), .05, wood) for x in (-.42, .42)]
    ramp = block(.7, 1.15, .07, deck, .03).turn(-46).move(1.15, 1.28, .44)
    parts += [ramp, trough(SLIDE, .36, '#9fb3b8' if old else 'shallow', wood if old else 'yellow'), trough(SLIDE_SMALL, .29, '#c9aaa5' if old else 'pink', wood if old else 'red')]
    if old:
        return shade(join(*parts, *weeds_(((-.8, -.5, .3), (.5, -1.9, .3), (1.6, -1.2, .26), (-.9, .9, .34)))), reach=.6)
    parts += [canopy(1.12, 2.55, 3.45).move(0, .45), *[tube([(x, -.1, 1.72), (x, 1.0, 1.72)], .045, 'yellow', 6, 3) for x in (-.55, .55)]]
    parts += [board(oval(0, 0, .26, .24, 14), .06, 'white').move(0, -.2, 2.4) + paw(.2, 'red').move(0, -.29, 2.42)]
    return shade(join(*parts), reach=.6)


def swing_frame(old=False):
    """Two seats hang from it, which are bodies of their own."""
    wood = '#8a7866' if old else 'wood'
    lean = 7 if old else 0
    legs = [beam((x * 1.08, y, 0), (x, 0, 2.0), .075, wood) for x in (-1.35, 1.35) for y in (-.62, .62)]
    bar = tube([(-1.5, 0, 2.02), (0, 0, 2.06), (1.5, 0, 2.02)], .085, '#a97a6d' if old else 'red', 8, 6)
    parts = [*legs, bar, *[ball(.13, (x, 0, 2.03), '#b9a878' if old else 'yellow', 9, 6) for x in (-1.5, 1.5)]]
    if old:
        parts += [tube([(x, 0, 2.0), (x + .04, .02, z)], .022, GREY, 4, 3) for x, z in ((-1.05, .9), (-.5, 1.4), (.55, 1.2), (1.1, .5))]
        parts += [block(.62, .28, .07, '#a08d78', .03).turn(0, 12, 24).move(-.6, -.35, .06), *weeds_(((-1.4, -.5, .26), (1.3, .5, .3), (.4, -.1, .2)), 4)]
    return shade(join(*parts).turn(0, lean * .4), reach=.5)


def swing_seat(color='scarf'):
    """It hangs 2 below the bar, which lies at its origin."""
    ropes = [tube([(x, 0, 0), (x, 0, -1.46)], .024, 'cream', 5, 2) for x in (-.34, .34)]
    back = tube([(-.34, .17, -1.24), (0, .2, -1.2), (.34, .17, -1.24)], .05, color, 7, 7)
    arms = [tube([(x, 0, -1.2), (x, .17, -1.24)], .035, color, 6, 3) for x in (-.34, .34)]
    return shade(join(*ropes, back, *arms, block(.78, .4, .09, color, .04, (0, 0, -1.53))), reach=.3, ground=None)


def park_gate(old=False):
    """Two thick posts and a bow with a paw. Its doors are bodies of their own."""
    stone, bow = ('#b9ada0', '#a97a6d') if old else ('cream', 'red')
    posts = []
    for x in (-1.05, 1.05):
        post = block(.4, .4, 1.25, stone, .08, (x, 0, 0), (.4, .8)).fade('stone' if not old else '#a39a8c', stone) + block(.5, .5, .12, 'stone', .05, (x, 0, 1.22))
        posts += [post, ball(.19, (x, 0, 1.5), 'bush' if not old else '#93a95a', 9, 6).fade('bush', 'grass_light' if not old else MOSS)]
    line = [(1.05 * math.cos(a), 0, 1.45 + 1.0 * math.sin(a)) for a in np.linspace(0, math.pi, 13)]
    parts = posts + [tube(line[:8] if old else line, .075, bow, 8, 16)]
    if old:
        parts += [board(oblong(1.2, .4, .1), .08, '#a08d78', .03).turn(-72, 0, 20).move(.2, -.5, .12), *weeds_(((-1.35, -.25, .26), (1.35, -.2, .3), (.5, .1, .2)), 7)]
        parts += [board(oblong(.72, .74, .08), .07, '#b0a28e', .03).turn(14, 11).move(-.48, -.06, .44)]
        return shade(join(*parts), reach=.5)
    sign = board(oval(0, 0, .42, .38, 18), .1, 'yellow', .04) + board(oval(0, 0, .35, .31, 18), .12, 'white', .02) + paw(.3, 'red').move(0, -.13, .03)
    parts.append(sign.move(0, -.02, 2.42))
    parts += [ball((.08, .07, .08), (p[0], -.07, p[2]), ('flower', 'yellow', 'white')[i % 3], 7, 5) for i, p in enumerate(line[1:-1]) if abs(p[0]) > .5]
    return shade(join(*parts), reach=.5)


def gate_door():
    """It turns around its origin, and reaches to +x."""
    slats = [block(.13, .07, .72 + .14 * math.sin(math.pi * i / 4), 'white', .03, (.12 + .19 * i, 0, .1)) for i in range(5)]
    rails = [block(.9, .05, .08, 'cream', .02, (.48, .05, z)) for z in (.26, .62)]
    return shade(join(*slats, *rails, ball(.05, (.86, -.06, .5), 'yellow', 7, 5)), reach=.3)


def cart():
    """Somebody left it in the way, with a wheel off."""
    body = block(1.5, .95, .42, '#b28a68', .07, (0, 0, .34), (.15,)).fade('#8f6f56', '#c39c78')
    hold = block(1.32, .78, .1, '#8a6b52', .03, (0, 0, .72))
    wheel = spin(((.33, -.05), (.33, .05), (.25, .07), (.06, .09), (.02, .09)), '#8a6b52', 14) + spin(((.27, .02), (.25, .08), (.2, .08)), '#c39c78', 14)
    wheels = [wheel.copy().turn(90).move(x, y, .33) for x, y in ((-.5, -.56), (-.5, .56), (.5, .56))]
    loose = wheel.copy().turn(-18, 0, 0).move(.95, -.72, .12)
    load = [ball((.3, .26, .24), (-.35, .05, .82), 'cream', 10, 6, 2.4).fade(GREY, 'sand_wet'), block(.42, .36, .34, '#c39c78', .04, (.3, .02, .78)).turn(0, 0, 0)]
    shaft = tube([(-.7, -.2, .45), (-1.3, -.2, .2)], .05, '#8a6b52', 6, 3) + tube([(-.7, .2, .45), (-1.3, .2, .2)], .05, '#8a6b52', 6, 3)
    return shade(join((body + hold + join(*load)).turn(0, 5), *wheels, loose, shaft, *weeds_(((.9, .5, .24), (-.9, -.5, .2)), 9)), reach=.4)


def feeder():
    """What the pigs eat from."""
    bowl = block(.95, .42, .24, 'plank', .07, (0, 0, 0)).fade('wood', 'plank') + block(.8, .28, .03, 'soil', .01, (0, 0, .22))
    food = [ball((.08, .08, .08), (-.3 + .12 * i, .05 * (-1) ** i, .27), ('red', 'leaf', 'orange')[i % 3], 7, 5) for i in range(6)]
    return shade(bowl + join(*food), reach=.3)
