"""What stands on the island: plants, furniture of the village, and what belongs to the water."""
from kit import *  # noqa: F401,F403


def board(outline, thick, color, round=.03):
    """An upright piece facing the front."""
    return cushion(outline, thick, color, min(round, thick * .9), 1).turn(90)


def arch(wide, high, n=6):
    r = wide / 2
    return [(-r, 0), (r, 0)] + [(r * math.cos(a), high - r + r * math.sin(a)) for a in np.linspace(0, math.pi, n + 1)]


def beam(a, b, thick=.06, color='plank'):
    return tube([a, b], thick, color, 6, 2)


def flower(color, x=0, y=0, high=.28, size=.09, seed=0):
    r = np.random.RandomState(seed)
    petal = [np.array([(s * k * math.cos(a), s * k * math.sin(a), z) for a, k in
                       ((2 * math.pi * i / 20, (.58, .93, 1.04, .93)[i % 4]) for i in range(20))])
             for s, z in ((size, .0), (size * .34, .014), (size * .24, .045))]
    head = loft(petal, color, (False, True))
    head.paint(lambda x, y, z: mix('yellow', 'orange', .3) if z > .01 else color if z < 0.01 else None)
    head.turn(r.uniform(8, 24), r.uniform(-16, 16), r.uniform(0, 70)).move(x, y, high)
    leaf = tube([(x, y, 0), (x + .06, y - .03, high * .4), (x + .10, y - .05, high * .5)], [.015, .035, .01], 'leaf', 4, 3, .4)
    return tube([(x, y, 0), (x, y, high)], .014, 'leaf', 3, 2, tips=False) + leaf + head


def bush(seed=1, bloom='flower'):
    r = np.random.RandomState(seed)
    lumps = [(0, 0, .34, .44), (.36, .05, .24, .32), (-.34, .08, .26, .34), (.08, -.26, .20, .28)]
    out = join(*[ball((s, s * .92, s * .86), (x, y, z), 'bush', 12, 7).wobble(.02, .4, seed + i)
                 for i, (x, y, z, s) in enumerate(lumps)])
    out.paint(lambda x, y, z: mix(mix('leaf_deep', 'bush', .45), mix('leaf', 'grass_light', .35), smooth(.05, .72, z)))
    dots = []
    for x, z in [(-.38, .36), (-.14, .20), (.14, .46), (-.06, .66), (.46, .34), (.30, .16), (-.24, .54)] if bloom else []:
        spot = drape(Shape([(x, 0, z)], []), out, lift=-.01).v[0]
        dots += [ball((.062, .062, .056), spot, bloom, 7, 5), ball(.030, spot + (0, -.045, .018), 'yellow', 5, 4)]
    return shade(join(out, *dots), reach=.5)


def rock(seed=0):
    out = ball((.42, .34, .28), (0, 0, .17), 'stone', 10, 7, 2.7).wobble(.02, .55, seed)
    small = ball((.18, .16, .13), (.40, -.16, .07), 'stone', 8, 5, 2.6).wobble(.015, .3, seed + 1)
    tuft = [tube([(x, -.30, 0), (x * 1.1, -.33, .12), (x * 1.25, -.37, .20)], [.03, .022, .005], 'leaf', 4, 3)
            for x in (-.30, -.24, -.17)]
    return shade(join(out + small).fade('stone_deep', '#ece5de') + join(*tuft), reach=.4)


def stump(seed=0):
    """A seat."""
    out = spin(((.33, 0), (.25, .1), (.235, .3), (.21, .335), (.02, .335)), 'trunk', 11).wobble(.012, .5, seed)
    out.paint(lambda x, y, z: mix('plank', 'cream', .35) if z > .325 else mix('trunk', 'plank', smooth(0, .3, z) * .5))
    return shade(out, reach=.3)


def campfire():
    """Logs in a ring of stones. Its flames move, and are none of its body."""
    out = Shape([], [])
    for i in range(9):
        a = 2 * math.pi * i / 9
        lump = ball((.13, .11, .10), (.46 * math.cos(a), .46 * math.sin(a), .06), 'stone', 7, 5, 2.6).wobble(.012, .4, i)
        out += lump.turn(0, 0, 0).fade('stone_deep', 'stone')
    for i in range(5):
        a = 2 * math.pi * i / 5 + .3
        out += tube([(.36 * math.cos(a), .36 * math.sin(a), .05), (-.03 * math.cos(a), -.03 * math.sin(a), .34)], .06, 'trunk', 7, 3)
    out.paint(lambda x, y, z: mix('trunk', '#4a352c', .7) if math.hypot(x, y) < .18 and z > .12 else None)
    return shade(out + cushion(oval(0, 0, .34, .34, 12), .03, '#6b5a50', .01), reach=.4)


def path_stone(seed=0):
    r = np.random.RandomState(seed)
    outline = curve([(.34 * math.cos(a) * r.uniform(.85, 1.1), .27 * math.sin(a) * r.uniform(.85, 1.1))
                     for a in (2 * math.pi * i / 6 for i in range(6))], 14, True)
    return shade(cushion(outline, .07, 'sand', .045).fade('sand_wet', '#fff0c9'), reach=.2)


def fence(long=2.0):
    n = max(2, round(long / .66) + 1)
    xs = np.linspace(-long / 2 + .06, long / 2 - .06, n)
    posts = [block(.13, .11, .62 + .03 * (i % 2), 'white', .045, (x, 0, 0)).turn(0, (-1) ** i * 1.5) for i, x in enumerate(xs)]
    rails = [block(long, .055, .09, 'cream', .025, (0, .02, z)) for z in (.17, .40)]
    return shade(join(*posts, *rails).paint(lambda x, y, z: mix('sand_wet', 'white', smooth(0, .3, z))), reach=.3, much=.5)


def lamp():
    post = tube([(0, 0, 0), (0, 0, 1.3), (.05, 0, 1.72), (.24, 0, 1.86), (.40, 0, 1.78)],
                [.06, .045, .04, .035, .03], 'trunk', 7, 10)
    foot = cushion(oval(0, 0, .17, .17, 10), .14, 'stone', .06)
    top = spin(((.17, 1.60), (.18, 1.63), (.09, 1.72), (.03, 1.77)), 'red')
    out = shade(join(post, foot, top.move(.40)), reach=.4)
    glass = ball((.115, .115, .14), (.40, 0, 1.50), '#ffe9a0', 10, 6, 2.4)
    return out + glass.paint(lambda x, y, z: mix('#ffd469', '#fff9d8', smooth(1.62, 1.42, z))).glow()


def palm(high=3.2, lean=.55, seed=0):
    r = np.random.RandomState(seed)
    rows = 12
    wide = [(.20 - .085 * i / rows) * (1.13 if i % 2 else .94) for i in range(rows)]
    trunk = tube([(0, 0, -.05), (lean * .16, 0, high * .35), (lean * .55, 0, high * .72), (lean, 0, high)], wide, 'trunk', 9, rows)
    trunk.paint(lambda x, y, z: mix('trunk', 'plank', .15 + .45 * smooth(0, high, z) + .18 * (int(z * 4.4) % 2)))
    leaves = []
    for i in range(9):
        long = 1.72 + r.uniform(-.12, .16)
        rise = .42 + r.uniform(-.1, .12) + (.12 if i % 2 else -.08)
        path = [(0, 0, 0), (0, long * .35, rise), (0, long * .75, rise * .72), (0, long, -.02 - .22 * r.rand())]
        n = 11
        edge = [(.012 + .225 * math.sin(math.pi * min(1, (k + .5) / n) ** .7)) * (1.16 if k % 2 else .84) for k in range(n)]
        leaf = tube(path, edge, 'leaf', 6, n, flat=.11)
        leaf.bend(lambda x, y, z: (x, y + .5 * abs(x), z - 1.6 * x * x))
        leaf.paint(lambda x, y, z: mix(mix('leaf_deep', 'leaf', smooth(-.1, .9, y)), 'grass_light',
                                       (.7 * smooth(.12, .0, abs(x)) + .25 * smooth(.8, 1.6, y)) * (z > -.05)))
        leaves.append(leaf.turn(0, 0, i * 40 + r.uniform(-7, 7)).move(lean, 0, high))
    nuts = [ball((.12, .12, .13), (lean + .17 * math.cos(a), .17 * math.sin(a), high - .11), 'wood', 8, 6).fade('trunk', 'plank')
            for a in (-.6, -2.1, 2.6)]
    return shade(join(trunk, *nuts, *leaves), reach=.7, much=.85)


def flower_bed(seed=3):
    r = np.random.RandomState(seed)
    soil = cushion(oval(0, 0, .78, .42, 18), .13, 'soil', .08)
    stones = [ball((.115, .095, .085), (.82 * math.cos(a), .46 * math.sin(a), .05), 'stone', 7, 5, 2.5).wobble(.008, .1, i)
              .fade('stone_deep', '#ece5dd') for i, a in enumerate(2 * math.pi * k / 13 for k in range(13))]
    spots = [(-.52, .05), (-.30, -.20), (-.22, .19), (0, -.04), (.24, -.22), (.24, .18), (.50, .02), (.02, .27), (0, -.28)]
    kinds = ['flower', 'yellow', 'white', 'red']
    bloom = [flower(kinds[i % 4], x, y, .26 + .16 * (y + .3) + r.uniform(0, .06), .155, i) for i, (x, y) in enumerate(spots)]
    return shade(join(soil, *stones, *[b.move(0, 0, .09) for b in bloom]), reach=.35, much=.8)


def tulips():
    """In rows, between boards."""
    r = np.random.RandomState(2)
    parts = [cushion(oblong(1.5, .78, .08), .12, 'soil', .05)]
    parts += [tube([(-.78, y, .08), (.78, y, .08)], .055, 'plank', 6, 2) for y in (-.4, .4)] + [tube([(x, -.4, .08), (x, .4, .08)], .055, 'plank', 6, 2) for x in (-.78, .78)]
    for row, color in enumerate(('red', 'yellow', 'flower')):
        for k in range(6):
            x, y, high = -.62 + .25 * k + r.uniform(-.03, .03), .24 - .24 * row, .34 + r.uniform(-.03, .05)
            head = ball((.108, .105, .135), (x, y, high + .05), color, 6, 5, 2.3).fade(mix(color, 'roof_deep', .12), mix(color, 'white', .12))
            parts += [head, tube([(x, y, .1), (x, y, high)], .016, 'leaf', 3, 2, tips=False), tube([(x, y, .1), (x + .07, y - .02, .22), (x + .1, y - .03, .3)], [.02, .032, .006], 'leaf', 4, 3, .35)]
    return shade(join(*parts), reach=.35, much=.8)


def hydrangeas():
    """Three balls of blossoms over dark leaves."""
    parts = []
    for i, (x, y, s, color) in enumerate(((-.48, .06, .34, '#8fb4f2'), (.1, .14, .4, '#c9a2ee'), (.56, -.1, .31, 'flower'))):
        parts.append(ball((s * 1.08, s * .98, s * .7), (x, y, s * .5), 'leaf', 10, 6).wobble(.02, .3, i).fade('leaf_deep', 'leaf'))
        for k in range(9):
            a, high = 2.4 * k, .95 - .1 * k
            at = (x + s * .95 * math.sqrt(1 - high * high) * math.cos(a), y + s * .85 * math.sqrt(1 - high * high) * math.sin(a), s * (.5 + .62 * high))
            parts.append(ball((.135, .13, .11), at, color, 7, 5).fade(mix(color, 'deep', .18), mix(color, 'white', .45)))
    return shade(join(*parts), reach=.35, much=.8)


def lavender():
    """Spikes that stand close, behind a few stones."""
    r = np.random.RandomState(6)
    parts = [cushion(oval(0, 0, .80, .40, 16), .10, mix('leaf_deep', 'leaf', .6), .06)]
    parts += [ball((.12, .09, .08), (.8 * math.cos(a), .42 * math.sin(a), .04), 'stone', 6, 4, 2.5).fade('stone_deep', '#ece5dd') for a in (math.pi * (1.06 + .11 * k) for k in range(9))]
    for k in range(21):
        x, y = -.62 + 1.24 * (k % 7) / 6 + r.uniform(-.05, .05), (-.2, .02, .22)[k // 7] + r.uniform(-.04, .04)
        lean, high = r.uniform(-.06, .06), r.uniform(.36, .5)
        parts.append(tube([(x, y, .06), (x + lean, y, high * .55)], [.03, .018], 'leaf', 4, 2, tips=False))
        parts.append(tube([(x + lean, y, high * .5), (x + lean * 1.4, y, high * .75), (x + lean * 1.6, y, high)], [.05, .085, .03], '#b292f0', 6, 4).fade('#9a78e6', '#dcc4ff'))
    return shade(join(*parts), reach=.35, much=.8)


def boat():
    n = 9
    loops = []
    for scale, z in ((.55, 0), (.86, .13), (.97, .30), (1.03, .40), (.93, .42), (.88, .36), (.74, .14)):
        loops.append(np.array([(x * scale * (1 - .35 * max(0, y) ** 2), y * scale * 1.0, z + .16 * abs(y) ** 3 * (z > .2))
                               for x, y in oval(0, 0, .52, 1.05, 20)]))
    hull = loft(loops, 'roof', (True, True))
    for k, c in enumerate(hull.c):                                   # ring by ring: red, white rim, wood inside
        c[:] = rgb('roof' if k < 40 else 'white' if k < 80 else 'plank')
    seats = [block(.84, .20, .05, 'plank', .02, (0, y, .29)) for y in (-.38, .32)]
    oar = beam((.18, -.65, .44), (.62, .70, .52), .028) + ball((.09, .19, .025), (.66, .84, .53), 'plank', 8, 4)
    return shade(join(hull, *seats, oar), reach=.4)




def leaf_tree(seed=0, color='bush', high=1.0):
    """A round one; woods are made of these."""
    r = np.random.RandomState(seed)
    trunk = tube([(0, 0, -.05), (.03, 0, .5), (.02, .02, .95 * high)], [.17, .12, .10], 'trunk', 7, 4, tips=False)
    crown = [ball((s, s * .95, s * .88), (x, y, z * high + .35), color, 14, 9).wobble(.015, .8, seed + i)
             for i, (x, y, z, s) in enumerate(((0, 0, 1.15, .66), (.42, .08, .86, .42), (-.40, -.04, .92, .44), (.05, -.30, .80, .38)))]
    crown = join(*crown).turn(0, 0, r.uniform(0, 360))
    low, high_ = .7 * high, 2.2 * high
    crown.paint(lambda x, y, z: mix(mix('leaf_deep', color, .4), mix(color, 'grass_light', .55), smooth(low, high_, z)))
    return shade(trunk + crown, reach=.7)


def fountain(old=False):
    """The middle of the village. Its water is a body of its own, since it moves."""
    stone, light = ('#b9ada0', '#d3c9b8') if old else ('stone', '#f3ece2')
    ring = lambda r0, r1, z0, z1: spin(((r1 * .98, 0), (r1, z1 * .35), (r1 * 1.04, z1 * .8), (r1, z1), (r0, z1), (r0 * .97, z0)),
                                       stone, 22)
    out = ring(.98, 1.22, .12, .46).fade(mix(stone, 'stone_deep', .5), light)
    out += spin(((.24, .1), (.16, .35), (.13, .75), (.20, .92), (.56, 1.02), (.60, 1.10), (.50, 1.10), (.12, 1.0)),
                light, 14).fade(stone, light)
    out += spin(((.09, .95), (.07, 1.25), (.13, 1.33), (.09, 1.43), (.02, 1.47)), light, 9)
    if not old:
        return shade(out, reach=.5)
    out.bend(lambda x, y, z: (x + .06 * z, y, z - .05 * (x > .5) * (z > .3)))
    for i, (a, s) in enumerate(((.4, .30), (1.9, .22), (3.4, .34), (4.6, .20), (5.4, .27))):
        lump = ball((s, s * .9, s), (1.22 * math.cos(a), 1.22 * math.sin(a), s * .5), 'bush', 8, 5).wobble(.03, .3, i)
        out += lump.fade('leaf_deep', '#93a95a')
    out += cushion(oval(0, 0, .95, .95, 16), .2, '#8f8a5c', .05)
    out += block(.5, .3, .16, stone, .05).turn(0, 8, 35).move(-1.15, -.95, 0)
    return shade(out, reach=.5)


def pier(old=False):
    """Leads from the beach onto the water, along -y."""
    r = np.random.RandomState(4)
    wood, post = ('#a08d78', '#7d6a58') if old else ('plank', 'wood')
    parts = []
    for i in range(13):
        if old and i in (3, 7, 8, 11):
            continue
        plank = block(1.25 + r.uniform(-.05, .05), .25, .08, mix(wood, 'cream', r.uniform(0, .28)), .025)
        plank.turn(r.uniform(-9, 9) if old else 0, r.uniform(-7, 7) if old else 0, r.uniform(-7, 7) if old else r.uniform(-1.5, 1.5))
        parts.append(plank.move(0, -.14 - .285 * i, .30 - (.14 * (i > 8)) * old))
    for i, y in enumerate((-.2, -1.3, -2.4, -3.55)):
        for x in (-.62, .62):
            lean = r.uniform(-10, 10) if old else 0
            high = (.95, .5, .95, .7)[i] * (r.uniform(.6, 1) if old else 1)
            pole = tube([(0, 0, -.5), (0, 0, high)], [.085, .075], post, 8, 3).fade('trunk', mix(post, 'cream', .3))
            parts.append(pole.turn(lean, lean * .6).move(x, y))
    if not old:
        for x in (-.62, .62):                                    # ropes that hang a little
            for a, b in ((-.2, -1.3), (-1.3, -2.4), (-2.4, -3.55)):
                parts.append(tube([(x, a, .62), (x, (a + b) / 2, .50), (x, b, .62)], .028, 'cream', 5, 6))
        parts.append(ball((.17, .17, .05), (.62, -3.55, .78), 'red', 10, 5))
    return shade(join(*parts), reach=.4, ground=-.1)


def boat_wreck():
    out = boat().tint('#a8957c', .55).turn(0, 24, 8)
    return join(out, *[ball((s, s, s * .8), (x, y, .1), 'bush', 8, 5).fade('leaf_deep', '#93a95a')
                       for x, y, s in ((-.55, .3, .25), (.5, -.5, .2))])


def weedy_bed(seed=3):
    """A flower bed that nobody has watered for long."""
    r = np.random.RandomState(seed)
    soil = cushion(oval(0, 0, .78, .42, 18), .10, '#a98f74', .08)
    stones = [ball((.115, .095, .085), (.82 * math.cos(a), .46 * math.sin(a), .05), 'stone', 7, 5, 2.5)
              .wobble(.008, .1, i).fade('stone_deep', '#cfc6b6').move(r.uniform(-.1, .1), r.uniform(-.1, .1))
              for i, a in enumerate(2 * math.pi * k / 13 for k in range(13)) if i % 4]
    stalks = []
    for i, (x, y) in enumerate([(-.5, .05), (-.25, -.18), (-.2, .17), (.02, -.05), (.26, -.2), (.25, .16), (.5, 0)]):
        top = (x + r.uniform(-.14, .14), y - .05, r.uniform(.16, .3))
        stalks.append(tube([(x, y, .08), (x, y, .2), top], [.022, .02, .012], '#a99a5c', 4, 4))
        stalks.append(ball((.06, .06, .04), top, '#b58a5e', 6, 4))
    weeds_ = [ball((s, s, s * 1.1), (x, y, s * .7), 'bush', 8, 5).wobble(.02, .3, i).fade('leaf_deep', '#93a95a')
              for i, (x, y, s) in enumerate(((-.72, -.28, .17), (.64, .25, .2), (.1, .36, .14)))]
    return shade(join(soil, *stones, *stalks, *weeds_), reach=.35, much=.8)


def broken_fence(long=2.0):
    whole = fence(long).tint('#a59a86', .55)
    whole.bend(lambda x, y, z: (x + .35 * z * (x > 0), y - .5 * z * (x > .3), z * (.65 if x > .3 else .95)))
    return whole + block(.9, .06, .09, 'cream', .025).tint('#a59a86', .55).turn(0, 8, 24).move(.3, -.35, .05)


def little_flower(color):
    """For the meadow, where hundreds stand."""
    ring = [np.array([(r * k * math.cos(a), r * k * math.sin(a) * .9 - z * .5, .15 + z) for a, k in
                      ((2 * math.pi * i / 10, (1.05, .62)[i % 2]) for i in range(10))]) for r, z in ((.085, 0), (.03, .015))]
    head = loft(ring, color, (False, True))
    return head.paint(lambda x, y, z: 'yellow' if z > .16 else None) + tube([(0, 0, 0), (0, 0, .15)], .014, 'leaf', 3, 2, tips=False)


def ripple():
    """A white stroke on the sea, as in the title."""
    line = [(.42 * k, .085 * abs(math.sin(math.pi * k)), .02) for k in np.linspace(-1.5, 1.5, 19)]
    return tube(line, [.012] + [.032] * 8 + [.012], 'foam', 4, 19, .25, tips=False)
