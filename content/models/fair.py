"""The third land, where there is something to do on every corner: lanes with a plot for each section between them."""
from kit import *  # noqa: F401,F403

MIDDLE = (44, 16.45)
FAIR_BOX = (19.5, -3.5, 69, 38)
SOUTH_OF = 3.3                                         # how far before its middle the lane of a plot lies
COLUMNS, ROWS = (27, 35.5, 44, 52.5, 61), (28, 20.5, 13, 5.5)   # the middles of the plots
LANES = [y - SOUTH_OF for y in ROWS]
CROSSINGS = [(a + b) / 2 for a, b in zip(COLUMNS, COLUMNS[1:])]


def corners(x, y, wide, deep):
    """Roughly the distance to the edge of an oblong with round corners."""
    a, b = abs(x - MIDDLE[0]) / wide, abs(y - MIDDLE[1]) / deep
    return (1 - (a ** 5 + b ** 5) ** .2) * deep


fair_grass = lambda x, y: corners(x, y, 21.6, 15.9)
fair_dry = lambda x, y: corners(x, y, 23.1, 17.3)


def lanes(x, y):
    bend = .22 * math.sin(x * .5 + y * .2), .22 * math.sin(y * .6 + x * .1)
    along = [.62 - math.hypot(y + bend[0] - lane, max(0, x - COLUMNS[-1] - 1.6)) for lane in LANES]
    across = [.5 - math.hypot(x + bend[1] - crossing, max(0, LANES[-1] - y, y - LANES[0])) for crossing in CROSSINGS]
    doors = [.36 - math.hypot(x - a, max(0, b - SOUTH_OF - y, y - b + 1.2)) for a in COLUMNS for b in ROWS]
    return joined(sorted(along + across + doors)[-3:])


# Section, column, row, its building, and what its fifth and its seventh step bring, seen from the middle of the plot. In the order of play.
PLOTS = [
    ('S0010', 0, 0, 'TeaHouse', [('Parasol', -2.4, -1.6, 0, 1), ('Parasol', 2.3, -1.3, 40, .9)], [('Cherry', 3.1, 2.4, 0, 1)]),
    ('S0011', 1, 0, 'Dojo', [('Lantern', -3.6, -1.7, 0, 1), ('Lantern', 3.6, -1.7, 0, 1)], [('Bamboo', -3.1, 2.2, 0, 1)]),
    ('S0012', 2, 0, 'BathHouse', [('Lantern', 2.9, -1.4, 0, 1)], [('Cherry', -3.2, 2.3, 90, 1)]),
    ('S0013', 1, 1, 'DrumTower', [('PaperLanterns', 0, -1.95, 0, 1)], [('Cherry', 3.2, 2.6, 200, 1)]),
    ('S0014', 2, 1, 'MaskStall', [('Lantern', -2.0, -1.2, 0, 1), ('Lantern', 2.0, -1.2, 0, 1)], [('Bamboo', 3.0, 1.9, 40, 1)]),
    ('S0016', 0, 1, 'Pottery', [('Jars', -2.2, -1.2, 0, 1), ('Jars', 2.4, -.9, 70, .9)], [('Bamboo', 3.0, 2.2, 20, 1)]),
    ('S0008', 0, 3, 'FishingHut', [('Pier', 0, -4.35, 0, 1)], [('Boat', 2.2, -5.6, 30, 1)]),
    ('S0015', 1, 2, 'SushiBar', [('Lantern', -2.3, -1.4, 0, 1), ('Lantern', 2.3, -1.4, 0, 1)], [('Bamboo', -3.1, 1.9, 0, .9)]),
    ('S0017', 3, 1, 'NinjaDojo', [('Bamboo', -3.0, 1.6, 60, 1)], [('Bamboo', 2.9, 2.1, 10, 1.05)]),
    ('S0018', 3, 0, 'Keep', [('Lantern', -3.65, -1.9, 0, 1), ('Lantern', 3.65, -1.9, 0, 1)], [('Cherry', -3.3, 1.9, 30, 1.05), ('Cherry', 3.0, 2.1, 160, 1)]),
    ('S0019', 2, 2, 'Gate', [('Lantern', -2.3, -1.2, 0, 1), ('Lantern', 2.3, -1.2, 0, 1)], [('Cherry', -2.9, 2.1, 120, 1)]),
    ('S0020', 3, 2, 'Garden', [('Parasol', 1.9, -1.5, 20, .9)], [('Cherry', 2.9, 1.9, 70, 1), ('Cherry', -2.9, 1.6, 240, .95)]),
    ('S0001', 4, 0, 'Library', [('Parasol', -2.2, -1.6, 10, .9)], [('Cherry', 3.0, 2.2, 10, 1)]),
    ('S0005', 4, 1, 'Observatory', [('Lantern', -1.6, -1.7, 0, 1), ('Lantern', 1.6, -1.7, 0, 1)], [('Tree', -3.0, 2.0, 0, 1)]),
    ('S0022', 0, 2, 'KiteHouse', [('Fence', -2.5, -1.7, 6, .9)], [('TreeLight', 3.0, 2.0, 0, 1)]),
    ('S0023', 4, 2, 'ToyShop', [('Lamp', -2.0, -1.6, 0, .9), ('Lamp', 2.0, -1.6, 180, .9)], [('Cherry', -3.0, 2.1, 70, 1)]),
    ('S0021', 2, 3, 'SlideTower', [('Lamp', -3.5, -1.8, 0, .9)], [('Tree', 3.0, 2.3, 50, 1)]),
    ('S0024', 3, 3, 'IceStall', [('Parasol', -2.3, -1.5, 0, 1), ('Parasol', 2.3, -1.5, 30, 1)], [('Palm', 3.0, 1.9, 30, .9)]),
    ('S0025', 4, 3, 'Lighthouse', [('Fence', -2.2, -1.5, 8, .9)], [('Boat', 2.6, -5.6, 60, 1)]),
]
BEDS = ('Tulips', 'Hydrangeas', 'Lavender')
CENTRES = {key: (COLUMNS[column], ROWS[row]) for key, column, row, *_ in PLOTS}
DEEP_IN = .9                                           # how far behind the middle of the plot its building stands
FAIR_HOUSES = [(body, CENTRES[key][0], CENTRES[key][1] + DEEP_IN) for key, _, _, body, *_ in PLOTS]

# Who lives there: before somebody helps, and afterwards
FAIR_CATS = dict(S0010=(35, 34), S0011=(37, 38), S0012=(44, 43), S0013=(46, 45), S0014=(48, 47), S0016=(55, 53), S0008=(29, 28), S0015=(49, 50),
                 S0017=(66, 65), S0018=(75, 74), S0019=(79, 78), S0020=(84, 83), S0001=(86, 85),
                 S0005=(88, 87), S0022=(92, 91), S0023=(94, 93), S0021=(90, 89), S0024=(96, 95), S0025=(98, 97))
# What stands there while they are built: a scaffold of the size of these
SITES = dict(StallSite=('MaskStall', 'SushiBar', 'IceStall'), TowerSite=('DrumTower', 'Observatory'), KeepSite=('Keep', 'SlideTower'), LighthouseSite=('Lighthouse',),
             HallSite=('TeaHouse', 'Dojo', 'BathHouse', 'Pottery', 'FishingHut', 'NinjaDojo', 'Gate', 'Garden', 'Library', 'KiteHouse', 'ToyShop'))
SITE_OF = {body: site for site, bodies in SITES.items() for body in bodies}
FAIR_SECTIONS = [(key, int(key[1:]), *FAIR_CATS[key], [(x, y, 0, 1, SITE_OF[body])]) for (key, *_), (body, x, y) in zip(PLOTS, FAIR_HOUSES)]


def steps():
    """Seven for each plot: its weeds, its path, its building, beds, what belongs to it, a tree, and the feast."""
    out = [('NS_0010', [('BridgeOld', 14.35, LANES[0], -90, 1)], [('Bridge', 14.35, LANES[0], -90, 1)])]
    for i, (key, column, row, body, fifth, seventh) in enumerate(PLOTS):
        x, y = CENTRES[key]
        at = lambda things: [(name, x + a, y + b, turn, size) for name, a, b, turn, size in things]
        if i:
            out.append((f'NS_{key[1:]}', [], []))
        out += [
            (f'{key}_01', at([('Bush', -1.7, -1.6, 40 * i, .7), ('Rock', 1.5, -1.9, 70 * i, .65), ('BushYellow', .3, -2.2, 50 * i, .6)]), []),
            (f'{key}_02', [], at([('PathStone', .1 * (-1) ** k, -2.3 + .62 * k, 50 * k, .72) for k in range(2)])),
            (f'{key}_03', at([(f'{body}Old', 0, DEEP_IN, 0, 1)]), []),
            (f'{key}_04', [], at([(BEDS[(column + 2 * row) % 3], -2.9, -.3, 80, .78), (BEDS[(column + 2 * row + 1) % 3], 2.9, -.1, 100, .78)])),
            (f'{key}_05', [], at(fifth)),
            (f'{key}_06', [], []),
            (f'{key}_07', [], at(seventh)),
            (f'{key}_08', [], []),
        ]
    return out


FAIR_PLACES = steps()
FAIR_AT = {f'{key}_{k}': (x, y + DEEP_IN) for key, (x, y) in CENTRES.items() for k in ('06', '08')}
FAIR_AT.update({f'NS_{key[1:]}': (x, y + DEEP_IN) for key, (x, y) in list(CENTRES.items())[1:]})

# The middle and the size of the foot of what stands here
FAIR_FEET = dict(TeaHouse=(0, -.2, 3.2, 2.9), Dojo=(0, 0, 3.6, 2.6), BathHouse=(0, -.1, 3.2, 3.7), DrumTower=(0, .2, 2.4, 2.4), MaskStall=(0, 0, 2.8, 1.9), Pottery=(0, 0, 3.9, 2.1),
                 FishingHut=(0, 0, 2.6, 2.1), SushiBar=(0, 0, 2.8, 1.9), NinjaDojo=(0, 0, 3.1, 2.3), Keep=(0, 0, 3.1, 2.7), Gate=(0, .75, 2.6, 1.7), Garden=(0, -.1, 3.0, 3.7),
                 Parasol=(0, 0, .9, .5), Lantern=(0, 0, .45, .45), Bamboo=(0, 0, 1, .7), Library=(0, 0, 3.4, 2.4), Observatory=(0, 0, 2.6, 2.6),
                 KiteHouse=(0, 0, 2.6, 2.1), ToyShop=(0, 0, 2.8, 2.2), SlideTower=(0, -.3, 2.6, 3.2), IceStall=(0, 0, 2.8, 1.9), Lighthouse=(0, 0, 2.1, 2.1), Cherry=(0, 0, .5, .5), Jars=(0, 0, 1, .6))
FAIR_BRIDGE = (14.35, LANES[0], -90)
FAIR_WAYS = {'Fair': [(21.9, LANES[0])] + [(round(24.2 + 2.83 * k, 2), lane) for lane in LANES for k in range(14)]
             + [(x, y + d) for x in CROSSINGS for y in LANES[1:] for d in (2.5, 5.0)]}

# The last plot is an open square, for whoever wants to sit down between two feasts.
SQUARE_AT = (COLUMNS[1], ROWS[3])
FAIR_SCENERY = [('Tree', 29.5, 33.0, 0, 1.1), ('TreeLight', 32.4, 33.3, 60, 1.1), ('Tree', 38.3, 33.2, 130, 1.15), ('TreeLight', 41.3, 33.4, 200, 1.1),
                ('Tree', 47.3, 33.1, 260, 1.1), ('TreeLight', 49.2, 32.7, 300, 1.05), ('Tree', 23.7, 29.8, 20, 1), ('TreeLight', 57.4, 33.0, 90, 1), ('Tree', 65.0, 29.4, 0, 1.05),
                ('Palm', 22.9, 11.2, 40, 1), ('Palm', 22.6, 18.8, 190, .95), ('Palm', 65.6, 17.0, 310, 1.05), ('Palm', 65.4, 8.4, 20, 1), ('Palm', 31.2, .6, 250, .95),
                ('Palm', 47.9, .4, 120, 1), ('Palm', 57.0, .8, 300, .95), ('Rock', 23.6, 1.9, 30, 1.1), ('Rock', 66.2, 22.6, 100, 1.1), ('Rock', 40.4, .2, 10, 1),
                ('Bush', 31.2, 29.8, 0, .9), ('BushYellow', 39.7, 29.9, 70, .9), ('Bush', 48.2, 29.7, 150, .9), ('BushYellow', 65.3, 21.3, 10, .85), ('Bush', 65.4, 12.6, 40, .9),
                ('Cherry', SQUARE_AT[0] - 2.3, SQUARE_AT[1] + 1.6, 0, 1.05), ('Cherry', SQUARE_AT[0] + 2.3, SQUARE_AT[1] + 1.4, 130, 1), ('Parasol', SQUARE_AT[0], SQUARE_AT[1] + 1.1, 0, 1),
                ('Lantern', SQUARE_AT[0] - 1.5, SQUARE_AT[1] - 1.4, 0, 1), ('Lantern', SQUARE_AT[0] + 1.5, SQUARE_AT[1] - 1.4, 0, 1), ('FlowerBed', SQUARE_AT[0] + 2.6, SQUARE_AT[1] - .2, 90, .8),
                ('Ripple', 23.5, -3.4, 0, 1), ('Ripple', 37.2, -3.8, 0, 1.1), ('Ripple', 50.4, -3.3, 0, 1), ('Ripple', 70.3, 9.8, 0, 1.1), ('Ripple', 70.4, 25.0, 0, 1),
                ('Ripple', 44.0, 37.6, 0, 1.2), ('Ripple', 27.8, 37.2, 0, 1), ('Ripple', 60.0, 37.0, 0, 1)]
