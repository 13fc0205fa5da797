"""What stands on the third land while something is built there. `blender -b -P scaffolds.py -- PICTURE` shows all of them."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from fair import SITES  # noqa: E402
from pavilions import *  # noqa: E402,F403

STOREY, DECK = 1.3, .56                                # roughly how high one is, and how deep the boards before the wall


def size_of(site):
    """Room for whatever is built there: its width, its depth, and how high its floors are. A sign or a spire may stand out."""
    bodies = [HALLS[name]().v for name in SITES[site]]
    (wide, deep), high = np.mean([np.ptp(v[:, :2], 0) for v in bodies], 0), np.mean([np.quantile(v[:, 2], .95) for v in bodies])
    floors = max(2, round(high / STOREY))
    return min(wide + .1, 3.5), min(deep + .1, 2.9), [high * k / floors for k in range(floors + 1)]


def sheet(wide, high, color, stripe):
    """Cloth in the wind, with the middle of its upper edge in the origin."""
    across, billow = np.linspace(-wide / 2, wide / 2, 9), lambda x, t: -.17 * math.sin(math.pi * t) * math.cos(math.pi * x / wide)
    loop = lambda t: [(x * (1 - .05 * t), billow(x, t) + y, -high * t - .04 * t * math.cos(math.tau * 2 * x / wide)) for y, xs in ((-.012, across), (.012, across[::-1])) for x in xs]
    return loft([np.array(loop(t)) for t in (1, .75, .5, .25, 0)], color).paint(lambda x, y, z: stripe if int((x / wide + .5) * 4) % 2 else color, True)


def ladder(x, y, low, high, lean=.3):
    at = lambda t: (y - lean * (1 - t), low + (high + .35 - low) * t)
    rungs = [beam((x - .2, *at(t)), (x + .2, *at(t)), .025, 'wood') for t in np.arange(.1, .95, .28 / (high - low + .35))]
    return join(*rungs, *[beam((x + side, *at(0)), (x + side, *at(1)), .035, 'wood') for side in (-.2, .2)])


def core(wide, deep, floors):
    """The walls as far as they are, and the timber that will hold the rest."""
    done, top, high = (len(floors)) // 2, floors[-2], floors[-1]
    parts = [block(wide + .2, deep + .2, .2, 'stone', .05)]
    size = lambda k: (wide * .88 ** k, deep * .88 ** k)
    for k, (low, up) in enumerate(zip(floors, floors[1:-1])):
        a, b = size(k)
        if k < done:
            parts.append(block(a - .08, b - .08, up - low - .1, 'cream', .04, (0, 0, low + .05), (.3, .8)))
            parts += [block(.42, .2, .15, mix('cream', 'sand_wet', .3 * (i % 3)), .03, (x * a, -b / 2 + .14, up - .06), steps=1) for i, x in enumerate((-.36, -.12, .34))]
        parts += [beam((x * a / 2, y * b / 2, low), (x * a / 2, y * b / 2, up + .05), .07, DARK) for x in (-1, 1) for y in (-1, 1)]
        parts += [beam((-a / 2 - .08, y * b / 2, up), (a / 2 + .08, y * b / 2, up), .06, DARK) for y in (-1, 1)]
        parts += [beam((x * a / 2, -b / 2, up), (x * a / 2, b / 2, up), .055, DARK) for x in (-1, 1)]
    a, b = size(len(floors) - 3)
    ridge = a * .22
    parts += [beam((x * a * .6, y * b * .6, top - .04), (max(-1, min(1, x)) * ridge, 0, high - .1), .05, 'wood') for x in (-1, -.35, .35, 1) for y in (-1, 1)]
    return join(*parts, beam((-ridge - .12, 0, high - .08), (ridge + .12, 0, high - .08), .065, 'wood')).move(0, DECK / 4)


def scaffold(site):
    wide, deep, floors = size_of(site)
    a, b, high = wide / 2, deep / 2, floors[-1]
    columns = np.linspace(-a, a, 3 if wide > 2.6 else 2)
    parts = [core(wide - .75, deep - DECK - .35, floors)]
    for i, x in enumerate(columns):
        parts += [beam((x, y, 0), (x * .99, y, high + .12 + .1 * ((i + j) % 3)), .05) for j, y in enumerate((-b, b))]
    for k, z in enumerate(floors[1:-1]):
        for i in range(3):                                               # the boards, none like the next one
            parts.append(block(wide + .16 + .1 * ((i + k) % 2), DECK / 3 - .015, .06, mix('plank', 'cream', .14 * ((i + 2 * k) % 3)), .02, (.04 * (-1) ** i, -b + DECK * (i + .5) / 3, z), steps=1))
        parts += [block(.34, deep - DECK, .06, mix('plank', 'wood', .25), .02, (s * (a - .17), DECK / 2, z), steps=1) for s in (-1, 1)]
        parts += [beam((-a - .12, -b - .03, z + h), (a + .12, -b - .03, z + h), .035) for h in (-.03, .5)]
        parts += [beam((s * a, -b, z + h), (s * a, b, z + h), .035) for s in (-1, 1) for h in (-.03, .5)]
        way = (-1) ** k
        parts.append(ladder(-way * (a - .42), -b - .02 if not k else -b + .34, floors[k], z, .3 if not k else .16))
        parts.append(beam((way * columns[-1], -b - .05, floors[k] + .1), (way * columns[-2], -b - .05, z - .08), .032))
    colors = (('white', 'scarf'), ('cream', 'orange'))
    for k, (low, up) in enumerate(zip(floors[1:], floors[2:])):           # against sun and rain
        bay, way = columns[1] - columns[0], (-1) ** k
        if len(columns) > 2 or k % 2:
            parts.append(sheet(bay * .94, (up - low) * .74, *colors[k % 2]).move(way * (columns[0] + bay / 2) if len(columns) > 2 else 0, -b - .1, up))
        parts.append(beam((-a - .1, -b - .04, up), (a + .1, -b - .04, up), .035))
        parts += [sheet(deep * .8, (up - low) * .8, *colors[(k + 1) % 2]).turn(0, 0, 90 * s).move(s * (a + .07), 0, up) + beam((s * a, -b - .1, up), (s * a, b + .1, up), .035) for s in (-1, 1)]
    x, y, hang = a + .42, -b * .5, high * .56                       # a bucket on its way up
    parts += [beam((a * .45, y, high - .06), (x + .08, y, high + .2), .045, 'wood'), beam((x, y, high + .18), (x, y, hang + .2), .014, 'cream'),
              spin(((.08, 0), (.12, .2), (.1, .2), (.07, .04)), 'scarf', 9).move(x, y, hang)]
    return shade(join(*parts), reach=.6)


def crew(site):
    """Its carpenters: one before it, one on its boards."""
    wide, deep, floors = size_of(site)
    return [(round(wide / 2 - .55, 2), round(-deep / 2 - .95, 2), -8, 'FarSnow'), (round(wide / 4, 2), round(-deep / 2 + .2, 2), 8, 'FarCoal', round(floors[1] + .06, 2))]


def foot_of(site):
    wide, deep, _ = size_of(site)
    return {'Center': [0, .5, 0], 'Size': [round(wide, 2), 2, round(deep, 2)]}


HALF_BUILT = {site.replace('Site', 'Half'): lambda site=site: scaffold(site) for site in SITES}

if __name__ == '__main__':
    clear()
    for i, name in enumerate(SITES):
        shape = scaffold(name)
        print(f'{name}: {shape.triangles()} triangles, {size_of(name)}')
        build(shape.move(i * 4.4), name)
    preview(sys.argv[-1], (8.8, 0, 1.8), 23, 34, 0, (1900, 620), 12)
