"""What comes to the island from elsewhere: the ship with the visitors, and the airship of the post office. They head
towards -y, and the water is at 0."""
from things import *  # noqa: F401,F403


def hull(long, wide, high, color, rim='white', deck='plank', keel=.34):
    """Full at the back, pointed in front. The front is higher."""
    loops = []
    for out, z in ((.62, -keel), (.90, .02), (1, high * .55), (1.05, high), (1.09, high + .10), (.97, high + .11), (.94, high - .10), (.6, high - .11)):
        rise = lambda y: max(0, -y) ** 2.6 * .5 * high * smooth(0, high, z)
        loops.append(np.array([(x * out * wide * (1 - max(0, -y) ** 2.2 * .82), y * long * (1 - .10 * (1 - out)), z + rise(y) + .05 * max(0, y) ** 4)
                               for x, y in oval(0, 0, 1, 1, 26)]))
    out = loft(loops, color, (True, True))
    n = fine(26)
    for k, c in enumerate(out.c):                                    # ring by ring; the ends come last
        ring = k // n
        c[:] = rgb(mix(color, 'line', .25) if ring == 0 else color if ring < 3 else rim if ring < 5 else deck)
        if k >= 8 * n:
            c[:] = rgb(deck)
    return out


def sail(wide, high, belly, color='white', stripe='red'):
    """A square one, full of wind that comes from behind."""
    rows, cols = 9, 10
    points = [((i / cols - .5) * wide * (1 - .10 * j / rows), -belly * math.sin(math.pi * i / cols) * math.sin(math.pi * (.12 + .8 * j / rows)), j / rows * high)
              for j in range(rows + 1) for i in range(cols + 1)]
    at = lambda i, j: j * (cols + 1) + i
    faces = [(at(i, j), at(i + 1, j), at(i + 1, j + 1), at(i, j + 1)) for j in range(rows) for i in range(cols)]
    out = Shape(points, faces, color)
    for k, c in enumerate(out.c):
        c[:] = rgb(stripe if (k % cols) // 2 % 2 else color)
    back = out.copy().move(0, .03)
    back.f = [f[::-1] for f in back.f]
    return out + back


def paw(size, color):
    """Flat, facing the front."""
    out = patch(oval(0, -.12, .42, .34, 12), color)
    for x, z in ((-.48, .20), (-.18, .44), (.18, .44), (.48, .20)):
        out += patch(oval(x, z, .155, .19, 9), color)
    return out.scale(size)


def bunting(a, b, sag=.25, flags=9, seed=0):
    colors = ('red', 'yellow', 'scarf', 'white', 'flower')
    a, b = np.array(a, float), np.array(b, float)
    at = lambda t: a + (b - a) * t - np.array((0, 0, 4 * sag * t * (1 - t)))
    way = (b - a) / np.linalg.norm(b - a)
    out = tube([at(t) for t in np.linspace(0, 1, 5)], .014, 'cream', 4, 9)
    for i in range(flags):
        p = at((i + .5) / flags)
        corners = [p - way * .09, p + way * .09, p - (0, 0, .19)]
        out += Shape(corners, [(0, 1, 2), (2, 1, 0)], colors[(i + seed) % 5])
    return out


def buoy(x, y, z, turn):
    ring = [(.17 * math.cos(a), 0, .17 * math.sin(a)) for a in np.linspace(0, 2 * math.pi, 13)]
    out = tube(ring, .05, 'white', 6, 13, tips=False).bands(6, lambda t: 'red' if int(t * 8) % 2 else 'white')
    return out.turn(0, 0, turn).move(x, y, z)


def ship():
    """It brings visitors, and wants to be seen from afar."""
    long, wide, high = 2.5, 1.02, .78
    parts = [hull(long, wide, high, 'scarf')]
    parts.append(tube([(x * wide * 1.045 * (1 - max(0, -y) ** 2.2 * .82), y * long, .36 + max(0, -y) ** 2.6 * .24)
                       for x, y in oval(0, 0, 1, 1, 26) + oval(0, 0, 1, 1, 26)[:1]], .05, 'yellow', 5, 40, tips=False))
    # A cabin at the back, with a roof of the village
    cabin = block(1.34, 1.35, .92, 'cream', .10, (0, 1.18, high - .1), (.2, .6))
    cabin.paint(lambda x, y, z: mix('sand_wet', 'cream', smooth(high, high + .5, z)))
    parts.append(cabin)
    roof = block(1.62, 1.68, .16, 'roof', .07, (0, 1.18, high + .80)) + ball((.72, .76, .22), (0, 1.18, high + .94), 'roof', 14, 6, 2.6)
    parts.append(roof.fade('roof_deep', 'roof'))
    parts += [board(oval(0, 0, .17, .17, 12), .08, 'trunk').turn(0, 0, a).move(x, y, high + .42) + board(oval(0, 0, .12, .12, 12), .10, 'glass').turn(0, 0, a).move(x, y, high + .42).glow()
              for x, y, a in ((-.66, .9, -90), (-.66, 1.45, -90), (.66, .9, 90), (.66, 1.45, 90))]
    parts.append(board(arch(.52, .74), .08, 'wood').move(0, .52, high - .05))
    parts.append(spin(((.13, 0), (.13, .5), (.17, .5), (.17, .62), (.10, .62)), 'red', 10).move(.38, 1.55, high + .98))
    # The mast with its sail
    parts.append(tube([(0, -.35, high - .1), (0, -.35, 2.6), (0, -.35, 4.35)], [.09, .075, .05], 'trunk', 8, 6))
    parts += [beam((-1.32, -.42, z), (1.32, -.42, z), .05, 'wood') for z in (1.62, 3.75)]
    cloth = sail(2.5, 2.1, .55).move(0, -.46, 1.64)
    parts += [cloth, drape(paw(.78, 'line').move(0, -3, 2.75), cloth, (0, 1, 0), .03)]
    parts.append(Shape([(0, -.35, 4.30), (0, .65, 4.12), (0, -.35, 3.94)], [(0, 1, 2), (2, 1, 0)], 'yellow'))
    parts += [bunting((s * 1.25, -.42, 3.75), (s * .62, 2.0, 1.75), .2, 9, s) for s in (-1, 1)]
    # What hangs on the rail, and what visitors bring
    parts += [buoy(s * 1.07, y, .62, 90) for s in (-1, 1) for y in (.15, .95)]
    parts += [block(.36, .28, .26, c, .05, (x, y, high - .11)).turn(0, 0, 0) for c, x, y in (('red', -.42, -1.05), ('wood', .38, -.95), ('yellow', .05, -1.35))]
    return shade(join(*parts), reach=.55, ground=None)


def airship(color='red', letters=True):
    """Letters travel in it. It hangs in the air, its basket at 0."""
    body = ball((.62, 1.25, .60), (0, 0, 1.55), color, 24, 14, 2.15)
    body.paint(lambda x, y, z: 'yellow' if abs(y) > 1.05 else 'cream' if int((math.atan2(x, z - 1.55) / math.pi + 1) * 6 + .5) % 2 else color, True)
    fins = [Shape([(0, .85, 0), (0, 1.55, .50), (0, 1.75, .48), (0, 1.5, 0)], [(0, 1, 2, 3), (3, 2, 1, 0)], 'scarf').turn(0, a).move(0, 0, 1.55)
            for a in (0, 90, -90, 180)]
    basket = block(.62, .95, .34, 'plank', .09, (0, 0, 0), (.1, .2)).fade('wood', 'plank') + block(.70, 1.03, .07, 'trunk', .03, (0, 0, .32))
    letter = block(.44, .03, .28, 'white', .012, (0, -.49, .05)) + Shape([(-.2, -.52, .31), (.2, -.52, .31), (0, -.52, .17)], [(0, 2, 1)], 'sand_wet')
    letter += ball((.05, .02, .05), (0, -.53, .18), 'red', 7, 5)
    bags = [ball((.16, .15, .17), (x, y, .44), 'cream', 9, 6, 2.4).fade('sand_wet', 'cream') for x, y in ((-.14, .22), (.15, .05), (-.08, -.18))]
    ropes = [tube([(x * .30, y * .46, .36), (x * .46, y * .62, 1.18)], .018, 'cream', 4, 2) for x in (-1, 1) for y in (-1, 1)]
    return shade(join(body, *fins, basket, *([letter, *bags] if letters else []), *ropes), reach=.5, ground=None)


def propeller():
    """Behind the airship; it turns around y."""
    blades = [ball((.30, .02, .07), (.28, 0, 0), 'wood', 8, 5).turn(0, a) for a in (0, 120, 240)]
    return join(ball((.07, .10, .07), color='yellow', sides=8, rows=6), *blades)

