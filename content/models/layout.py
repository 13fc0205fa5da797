"""The shape of the island and where everything stands. Seen from above: x to the right, y away from the viewer."""
from fair import *  # noqa: F401,F403

BOX = (-19, -9, 19, 42)                                # the first two lands; the third one has its own


def distance(points, wide):
    """A path through the points: positive inside."""
    p = curve(points, 40)
    a, d = p[:-1], p[1:] - p[:-1]

    def inside(x, y):
        t = np.clip(((np.array([x, y]) - a) * d).sum(1) / (d * d).sum(1), 0, 1)
        return wide - float(np.hypot(*(a + d * t[:, None] - (x, y)).T).min())
    return inside


def round_(x, y, wide, deep, at=(0, 4.8)):
    """Roughly the distance to the edge of an oval, which lies around the village's middle."""
    x, y = x - at[0], y - at[1]
    k = math.hypot(x / wide, y / deep)
    return (1 - k) * (deep + (wide - deep) * min(1, abs(x) / wide))


def wave(x, y):
    return (.42 * math.sin(x * .62 + .6) + .25 * math.sin(x * 1.25 + y * .55) + .3 * math.sin(y * .7 - x * .2)
            + .8 * math.exp(-((x - 7.5) ** 2 + (y + 2.5) ** 2) / 9) - .9 * math.exp(-((x + 9) ** 2 + (y + 2) ** 2) / 6))


# Where seats around a fire need more of the beach
SPIT = lambda x, y: .5 * math.exp(-((x + 2.1) ** 2 / 4 + (y + 5.4) ** 2 / 1.5))
GROVE = (1, 28.2)                                      # the middle of the second land, behind the bridge
grass = lambda x, y: max(round_(x, y, 13.2, 8.3), round_(x, y, 12.6, 7.7, GROVE), fair_grass(x, y)) + wave(x, y)
dry = lambda x, y: max(round_(x, y, 14.9, 9.6), round_(x, y, 14.2, 8.9, GROVE), fair_dry(x, y)) + .8 * wave(x + .5, y) + SPIT(x, y)
wet = lambda x, y: dry(x, y) + .35

MAIN = distance([(.5, -6.5), (.7, -4.2), (-.1, -2.2), (0, 1.3), (-.2, 4), (.9, 6.5), (-.8, 9.5), (.5, 12.5), (.7, 14)], .46)
ARMS = [distance(p, .36) for p in (
    [(0, 1.2), (-2.2, .7), (-4.0, .9), (-4.6, 1.9)], [(0, 1.2), (2.2, 1.1), (4.1, 1.5), (4.65, 2.4)], [(.4, -1.5), (3.2, -1.9), (5.9, -2.6), (7.0, -4.6)],
    [(.4, 5.6), (4, 6.6), (8.4, 5.6)], [(0, 5), (-3.9, 5.9), (-7.0, 5.1), (-10.9, 5.2)],
    [(.8, 19), (.7, 21.5), (1.2, 24.4), (.6, 27.5), (1.3, 29.6), (1.1, 31.6)], [(.9, 23.5), (-1.8, 24.6), (-4.2, 25.0)], [(1.1, 24.2), (3.8, 24.3), (6.4, 24.0)])]
GLADE = lambda x, y: 1.9 + .1 * math.sin(3 * math.atan2(y - 24, x - 1)) - math.hypot(x - 1, (y - 24) * 1.15)
SQUARE = lambda x, y: 2.15 + .1 * math.sin(3 * math.atan2(y - 1.3, x)) - math.hypot(x, (y - 1.3) * 1.1)
ways_of = lambda x, y: lanes(x, y) if x > 18 else joined(sorted([MAIN(x, y), SQUARE(x, y), GLADE(x, y), *[a(x, y) for a in ARMS]])[-3:])
# The beach belongs to it, so that no grass ends in a spike.
path = lambda x, y: min(joined([ways_of(x, y), -grass(x, y)], .9), dry(x, y) - .3)


def height(x, y):
    """A low beach, a soft step up to the grass, hills behind the village."""
    hills = 2.0 * (smooth(7, 12.5, y) * smooth(19, 15, y) * (x < 19) + smooth(33.6, 36.6, y)) * (.75 + .25 * math.sin(x * .45 + 1)) * smooth(-.2, 4, grass(x, y))
    return .10 * smooth(-.05, .9, wet(x, y)) - .35 * smooth(0, -.5, wet(x, y)) + .16 * smooth(-.04, .22, grass(x, y)) + hills


def beach(x, y):
    return mix('sand', '#fff0c8', smooth(0, .6, dry(x, y)))


def worn(x, y, d):
    return mix(beach(x, y), 'sand_wet', .75 * smooth(.28, 0, d) * smooth(-.05, .5, grass(x, y)))


def meadow(x, y, d):
    spots = .2 * math.sin(x * 1.1 + y * .4) * math.sin(y * 1.3 - x * .3)
    return mix(mix('grass_deep', 'grass', .4), 'grass_light', min(1, max(0, smooth(0, 1.4, d) * .5 + spots)))


LAYERS = [(path, worn), (grass, meadow), (dry, lambda x, y, d: beach(x, y)), (lambda x, y: wet(x, y) + .6, 'sand_wet')]

# Name, x, y, turn, size
HOUSES = [('Cottage', -4.9, 3.1), ('Bakery', 4.9, 3.6), ('Forge', 9.2, 6.0), ('Stage', -5.2, 27.0), ('Grill', 7.0, 25.2), ('Slide', 3.3, 33.0), ('Floor', -4.2, 22.97)] + FAIR_HOUSES
STONES = [('PathStone', x + .06 * (-1) ** i, y, i * 50, .72)
          for i, (x, y) in enumerate([(.62, -4.6), (.5, -3.8), (.1, -3.0), (-.1, -2.2), (-.05, -1.4)])]

# The first section's fire, and the seats around it
FIRE = (-2.1, -3.7)
ROUND = [(FIRE[0] + 1.34 * math.cos(a), FIRE[1] + 1.34 * math.sin(a), 270 - math.degrees(a)) for a in (1.15 + i * math.tau / 7 for i in range(6))]
BESIDE = {i: (FIRE[0] + 1.55 * math.cos(a), FIRE[1] + 1.55 * math.sin(a)) for i, a in ((3, 1.15 + 2.5 * math.tau / 7), (4, 1.15 + 4.5 * math.tau / 7))}   # behind these lies the sea

# What each step of the rebuilding takes away and what it brings. Its mark floats over the first of these things.
PLACES = [
    ('S0000_02', [('Bush', .5, -2.7, 40, .62), ('Rock', -.35, -1.9, 20, .5), ('BushYellow', .1, -3.8, 130, .55)], STONES),
    ('S0000_03', [('Stump', -8.3, .6, 20, 1.15), ('Rock', -5.55, 1.0, 150, .8), ('Stump', -5.05, .15, 80, 1.05), ('Rock', -4.45, .9, 10, .75), 'CottageYard'], []),
    ('S0000_04', [('BoatOld', 4.6, -4.2, 70, 1)], []),
    ('S0000_05', [('HouseOld', -4.9, 3.1, 13, 1)], []),
    ('S0000_06', [('Bush', -3.1, 1.55, 10, .55), ('Bush', -6.6, 1.7, 80, .6)], []),
    ('S0000_07', [('FenceOld', -7.6, 1.2, 20, 1)], [('Fence', -7.6, 1.2, 20, 1)]),
    ('S0000_08', [], []),
    ('S0000_09', [], [('FlowerBed', -7.1, 2.2, 24, .85)]),
    ('S0000_10', ['GardenYard', ('FlowerBedOld', -2.9, -1.25, 8, 1), ('FlowerBedOld', -5.0, -1.2, -6, 1)], []),
    ('S0000_11', [('FenceOld', -3.9, -2.5, 4, 1.2)], [('Fence', -3.9, -2.5, 4, 1.2)]),
    ('S0000_12', [('FountainOld', 0, 1.4, 0, 1), 'FountainYard'], []),
    ('S0000_13', [], []),
    ('S0000_14', [], [('FlowerBed', -2.9, -1.25, 8, 1), ('FlowerBed', -5.0, -1.2, -6, 1), ('BushYellow', -6.4, -1.6, 40, .7)]),
    ('S0000_15', [], [('Lamp', -1.7, -1.0, 0, 1), ('Lamp', -3.0, 1.8, 0, 1), ('Look', 2.2, 2), ('Lamp', 2.75, 2.3, 180, 1)]),
    ('S0000_16', [('PierOld', 7.0, -4.35, 14, 1)], [('Pier', 7.0, -4.35, 14, 1), ('Lamp', 5.75, -3.4, 0, 1)]),
    ('S0000_17', [], [('Campfire', *FIRE, 0, 1)] + [('Stump', x, y, i * 70, 1) for i, (x, y, _) in enumerate(ROUND)]),
    ('NS_0002', [], []),
    ('S0002_01', [('FlowerBedOld', 7.2, 2.6, -20, .85), ('FenceOld', 10.3, .1, -84, 1)], []),
    ('S0002_02', ['BakeryYard'], []),
    ('S0002_03', [('HouseOld', 4.9, 3.6, -12, 1)], []),
    ('S0002_04', [], [('FlowerBed', 7.2, 2.6, -20, .85)]),
    ('S0002_05', [], [('Fence', 10.3, .1, -84, 1)]),
    ('S0002_06', [], [('Lamp', 9.2, -.7, 180, 1), ('FlowerBed', 7.9, .1, -8, .8), ('FlowerStall', 6.75, 2.35, -6, .9)]),
    ('S0002_07', [], []),
    ('S0002_08', [], [('FlowerBed', 2.1, -1.15, -14, .6), ('FlowerBed', 3.05, -.35, -30, .6), ('BushYellow', 3.6, .3, 60, .6)]),
    ('S0002_09', [], []),
    ('NS_0004', [], []),
    ('S0004_01', [('Rock', 8.3, 4.9, 20, .8), ('Rock', 9.9, 4.7, 150, .6)], []),
    ('S0004_02', [('Bush', 7.7, 5.4, 20, .7), ('Bush', 10.9, 5.2, 90, .7)], []),
    ('S0004_03', [], [('PathStone', 8.7, 4.7, 0, .7), ('PathStone', 8.2, 4.1, 80, .7)]),
    ('S0004_04', [('HouseOld', 9.2, 6.0, -22, .85)], []),
    ('S0004_05', [], [('Fence', 12.2, 4.4, -60, .85)]),
    ('S0004_06', [], [('Lamp', 7.5, 4.6, 0, .9)]),
    ('S0004_07', [], [('FlowerBed', 11.0, 5.3, -30, .7)]),
    ('S0004_08', [], []),
    ('S0004_09', [], [('Tree', 11.7, 6.9, 40, 1), ('WeaponRack', 10.65, 4.25, 24, 1)]),
    ('S0004_10', [], [('Boat', 5.6, -6.3, -28, 1.1)]),
    ('S0004_12', [('Rock', 3.4, 6.1, 40, .7)], [('PathStone', x, y, i * 55, .72) for i, (x, y) in enumerate([(2.9, 6.35), (3.8, 6.6), (4.7, 6.6), (5.6, 6.5), (6.5, 6.2)])]),
    ('S0004_11', [], []),
    ('NS_0007', [], []),
    ('S0007_01', [('Bush', -9.9, 5.9, 10, .7), ('BushYellow', -6.3, 6.3, 130, .65), ('Rock', -9.8, 7.3, 50, .7)], []),
    ('S0007_02', [('Letters', -8.7, 5.4, 20, 1), ('Letters', -7.0, 5.3, 150, .8)], []),
    ('S0007_03', [('PostOfficeOld', -8.1, 7.5, 8, .9)], []),
    ('S0007_04', [('LetterBoxOld', -9.6, 5.85, 14, 1)], [('LetterBox', -9.6, 5.85, 14, 1), ('Lamp', -10.3, 5.75, 180, 1)]),
    ('S0007_05', [], []),
    ('S0007_06', [('MooringOld', -11.1, 7.0, 10, .9)], [('Mooring', -11.1, 7.0, 10, .9)]),
    ('S0007_07', [], []),
    ('S0007_08', [], []),
    ('S0007_09', [], [('FlowerBed', -8.9, 4.3, 8, .65), ('BushYellow', -7.2, 8.9, 40, .8)]),
    ('S0007_22', [], []),
    ('NS_0003', [('BridgeOld', .7, 13.4, 0, 1)], [('Bridge', .7, 13.4, 0, 1)]),
    ('S0003_01', [('Bush', -2.2, 24.2, 40, .7), ('Rock', -3.2, 23.6, 20, .6), ('BushYellow', -6.6, 23.9, 130, .7)], []),
    ('S0003_02', [], [('PathStone', -2.3, 24.7, 10, .75), ('PathStone', -3.0, 24.9, 60, .75), ('PathStone', -3.7, 24.9, 20, .75)]),
    ('S0003_03', [('StageOld', -5.2, 27.0, 14, 1.2)], []),
    ('S0003_04', [], [('FlowerBed', -8.1, 25.8, 40, .8)]),
    ('S0003_05', [], [('Lamp', -2.5, 26.3, 0, 1), ('Lamp', -8.1, 27.2, 0, 1)]),
    ('S0003_06', [], []),
    ('S0003_07', [], [('DanceFloor', -4.2, 22.97, 14, 1), ('Stump', -6.5, 23.3, 20, .9), ('Stump', -6.7, 22.3, 80, .9), ('Stump', -6.2, 21.4, 140, .9)]),
    ('S0003_08', [], []),
    ('NS_0006', [], []),
    ('S0006_01', [('Bush', 4.6, 25.2, 10, .7), ('Bush', 9.4, 24.3, 80, .75), ('Rock', 5.2, 23.3, 50, .6)], []),
    ('S0006_02', [('FenceOld', 9.6, 26.0, -50, 1)], [('Fence', 9.6, 26.0, -50, 1)]),
    ('S0006_03', [('GrillOld', 7.0, 25.2, -14, 1)], []),
    ('S0006_04', [], [('FlowerBed', 4.4, 25.4, -20, .7)]),
    ('S0006_05', [], [('Lamp', 3.7, 24.7, 0, 1)]),
    ('S0006_06', [], []),
    ('S0006_07', [], [('Tree', 9.9, 27.4, 40, 1.1)]),
    ('S0006_08', [], [('Stump', x, 23.4, 20 * x, 1) for x in (5.4, 7.0, 8.6)]),
    ('NS_0009', [], []),
    ('S0009_01', [('Bush', -.4, 30.2, 10, .75), ('BushYellow', 3.2, 30.4, 80, .75), ('Bush', -2.6, 30.9, 120, .6)], []),
    ('S0009_02', [('Rock', .5, 31.9, 20, .8), ('Rock', 4.5, 30.9, 120, .7)], []),
    ('S0009_03', [('SlideOld', 3.3, 33.0, 0, .85)], []),
    ('S0009_04', [], [('Fence', x, y, turn, .95) for x, y, turn in ((-1.0, 29.4, 0), (-2.95, 29.55, -8), (3.4, 29.4, 0), (5.35, 29.45, 3), (7.25, 29.75, 14), (-4.05, 30.5, 95))]),
    ('S0009_05', [('SwingOld', -1.5, 32.2, 0, .9)], [('Swing', -1.5, 32.2, 0, .9), ('Trough', .5, 33.4, 0, .9), ('FlowerBed', 6.9, 31.4, 20, .5)]),
    ('S0009_06', [], []),
    ('S0009_07', [('ParkGateOld', 1.2, 29.3, 0, 1)], [('ParkGate', 1.2, 29.3, 0, 1), ('Lamp', -1.2, 29.0, 0, 1), ('Lamp', 3.6, 29.0, 180, 1)]),
    ('S0009_08', [], []),
    ('DB_0001', [], []),
] + FAIR_PLACES
# Where the mark of a step floats that changes nothing here itself
AT = dict(NS_0007=(-8.1, 7.5), S0007_05=(-8.1, 7.5), S0007_07=(-11.1, 7.0), S0007_08=(-11.1, 7.0), S0007_22=(-8.1, 7.5),
          S0000_08=(-4.9, 3.1), S0000_13=(0, 1.4), NS_0002=(4.9, 3.6), S0002_07=(4.9, 3.6), S0002_09=(4.9, 3.6),
          S0000_03=(-6.2, 2.0), S0002_02=(6.4, 2.6), S0000_10=(-2.6, -1.4), NS_0004=(9.2, 6.0), S0004_08=(9.2, 6.0), S0004_11=(9.2, 6.0),
          S0003_06=(-5.2, 27.0), S0003_08=(-5.2, 27.0), NS_0006=(7.0, 25.2), S0006_06=(7.0, 25.2), S0006_08=(7.0, 25.2),
          NS_0009=(3.3, 33.0), S0009_06=(3.3, 33.0), S0009_08=(3.3, 33.0), DB_0001=(8.9, 21.4), **FAIR_AT)

# Where the player chooses a design: what kind of thing it is, and its place in the section
EDITED = dict(S0000_08=('HOUSE', 0), S0000_13=('WATER', 1), S0002_07=('HOUSE', 0), S0004_08=('HOUSE', 0))

# Who needs help, the area, and the buildings: x, y, turn, size, while they are built, and when they are done
SECTIONS = [
    ('S0000', 0, 2, 1, [(-4.9, 3.1, 13, 1, 'BuildingSite'), (0, 1.4, 0, 1, 'FountainSite')]),
    ('S0002', 2, 4, 3, [(4.9, 3.6, -12, 1, 'BuildingSite')]),
    ('S0004', 4, 6, 5, [(9.2, 6.0, -22, .85, 'BuildingSite')]),
    ('S0007', 7, 27, 18, [(-8.1, 7.5, 8, .9, 'PostOfficeSite'), (-11.1, 7.0, -60, .85, 'AirShipSite')]),
    ('S0003', 3, 8, 7, [(-5.2, 27.0, 14, 1.2, 'FountainSite')]),
    ('S0006', 6, 10, 9, [(7.0, 25.2, -14, 1, 'BuildingSite')]),
    ('S0009', 9, 25, 24, [(3.3, 33.0, 0, .85, 'FountainSite')]),
] + FAIR_SECTIONS
# Buildings of which there is one design only
ONLY = {('S0007', 1): 'PostAirShip'}
AREAS = dict(S0003=1, S0006=1, S0009=1, **{key: 2 for key in CENTRES})                # the others lie in the first one
# Where the cats of these sections wait for help, and live afterwards
RESIDENTS = dict(S0000=(-3.9, 1.25), S0002=(6.5, 1.35), S0004=(8.35, 4.5), S0007=(-6.6, 6.65), S0003=(-2.4, 25.2), S0006=(9.5, 24.3), S0009=(2.6, 28.4),
                 **{key: (x - 1.3, y - 1.5) for key, (x, y) in CENTRES.items()})
# Who works at a building site while it stands, away from where the one waits who is helped: x, y, turn, the fur, and the height
CARPENTERS = dict(BuildingSite=[(1.3, -2.55, -8, 'FarSnow'), (.8, -1.72, 8, 'FarCoal', 1.49)], PostOfficeSite=[(.6, -1.75, 5, 'FarBlue')], FountainSite=[(-1.75, -.75, 62, 'FarCream'), (1.0, -1.7, -30, 'FarCocoa')])
# Who is there besides: section, from which step on, companion, place (a name, or x, y, turn), and what it does there
LIVES = [
    ('S0009', 'S0009_08', 31, (6.9, 30.5, 90), 'island_normal_run'),
    ('S0000', 'S0000_15', 103, (-8.7, -1.7, 117), 'island_chat'), ('S0000', 'S0000_15', 104, (-7.85, -2.15, 297), 'island_chat_reply')]
# Cats of a section whose motions keep time
IN_STEP = dict(S0000=[(103, 104)])
# Who goes its rounds: section, from which step on, companion, and its stops with what it does there: x, y, turn, motion, and for how long
ROUNDS = [
    ('S0000', 'S0000_11', 107, [(-6.3, -3.35, 170, 'island_read', 45, 90), (-6.3, -3.35, 185, 'sit_idle_look', 10, 20), (-6.3, -3.35, 170, 'sleep', 20, 40)]),
    ('S0000', 'S0000_14', 101, [(-2.9, -.35, 180, 'island_water', 12, 20), (-5.0, -.2, 180, 'island_water', 12, 20), (-6.9, 1.2, 180, 'island_water', 12, 20), (-8.4, .8, 165, 'sit_idle_look', 20, 40),
                               (-8.4, .8, 165, 'sleep', 25, 50)], 'MewkinBot0001Controller'),
    ('S0000', 'S0000_13', 102, [(.85, -.75, 190, 'island_sweep', 15, 26), (2.9, 1.3, 190, 'island_sweep', 15, 26), (1.2, 3.9, 180, 'island_sweep', 15, 26), (-1.7, 3.6, 170, 'pawmo_04_160_grooming', 8, 16),
                               (-2.6, .9, 170, 'island_sweep', 15, 26)]),
    ('S0000', 'S0000_16', 105, [(6.6, -3.1, 160, 'pawmo_04_161_restless', 3, 4), (7.0, -4.35, 166, dict(high=.46, IgnoreNavMesh=True)), (7.75, -7.4, 166, dict(high=.85, IgnoreNavMesh=True, IsUniqueAction=True)), (5.1, -3.5, 180, 'pawmo_04_161_restless', 3, 4),
                               (9.8, -1.5, 190, 'sit_idle_look', 15, 40), (8.6, -1.9, 190, 'pawmo_04_160_grooming', 10, 20)],
     'MewkinBotS0001DiveController', dict(DivePoint=(7.2, -9.2, 0, 0), ShorePoint=(5.2, -4.8, 0, 0))),
    ('S0007', 'S0007_22', 108, [(-5.7, 5.7, 200, 'sit_idle_look', 20, 40), (-10.1, 6.0, 160, dict(IsUniqueAction=True)), (-9.9, 4.9, 190, 'pawmo_04_160_grooming', 8, 16)], 'MewkinBotS0007Controller',
     dict(ShipPoint=(-11.1, 7.0, -60, .1), AirShipPos='./Stop1', FacilityController='../Facility')),
    ('S0003', 'S0003_05', 106, [(-7.9, 24.5, 20, 'island_water', 12, 20), (-8.0, 22.9, 160, 'sit_idle_look', 15, 30), (4.4, 26.3, 180, 'island_water', 12, 20), (2.3, 24.9, 180, 'pawmo_04_160_grooming', 8, 16)],
     'MewkinBot0001Controller'),
    ('S0012', 'S0012_08', 109, [(44.1, 26.5, 0, dict(IsUniqueAction=True)), (47.3, 25.9, 190, 'sit_idle_look', 15, 40), (47.3, 25.9, 190, 'pawmo_04_160_grooming', 10, 20)],
     'MewkinBotS0012Controller', dict(DivePoint=(44.0, 28.3, 180, -.26), ExitPoint=(44.9, 26.4, 180, 0)))]
# Where companions live that the player may win: who, the step from which on there is a hint, and their stops; the first one is their home
HOMES_OF = [(67, 'S0002_08', [(11.4, .7, 200, 'island_read', 80, 160), (10.2, -.3, 190, 'sit_idle_look', 15, 30)]),
            (42, 'S0006_02', [(9.3, 22.2, 190, 'island_read', 15, 40), (10.6, 24.6, 200, 'sit_idle_look', 15, 30), (8.0, 21.7, 180, 'sleep', 20, 45), (4.4, 21.9, 170, 'pawmo_04_160_grooming', 10, 20)])]
# Where monsters wait: driven away at once or in a battle of moves, their number, the step after which they come, the one
# that leads there, the one that they hold up, x, y, turn, what stands there, the companion that is afraid of them, and
# where it stands, seen from there
MONSTERS = [('Repel', 1, 'S0004_02', 'S0004_03', 'S0004_04', 7.5, 4.5, 0, 'MonsterSpot0056', 8031),
            ('Repel', 2, 'S0003_05', 'S0003_06', 'S0003_07', -1.9, 26.4, 0, 'MonsterSpot0002', 8032),
            ('Repel', 3, 'S0008_05', 'S0008_06', 'S0008_07', 29.2, .1, 0, 'MonsterSpot0060', 8034, (-1.4, 1.5)),
            ('Boss', 1, 'S0006_05', 'S0006_06', 'S0006_07', 4.0, 26.0, 0, 'MonsterSpot0060', 8033),
            ('Drubbo', 1, 'DB_0001', 'DB_0001', None, 8.9, 21.4, 195, 'IslandThief')]      # the thief cat stays
THIEF_AFTER = ['NS_0006', 'NS_0009']                   # of these steps, two have to follow complete sections
# What is heard when such a thing comes or goes; the first one of a step counts. All else sounds of wood, or of a broom.
COMES = {**dict.fromkeys(('Tree', 'TreeLight', 'Cherry', 'Bamboo', 'Palm'), 'BUILDING_GROW_TREES'), **dict.fromkeys(('FlowerBed', 'BushYellow', *BEDS), 'BUILDING_PLANT_FLOWERS'),
         **dict.fromkeys(('Parasol', 'Jars', 'PaperLanterns', 'Boat', 'LetterBox'), 'BUILDING_PUT_GENERAL'), 'PathStone': 'BUILDING_PAVEMENT', 'Lamp': 'BUILDING_METAL',
         'Lantern': 'BUILDING_PUT_STONE', 'Campfire': 'BUILDING_SET_FIRE'}
GOES = {**dict.fromkeys(('Bush', 'BushYellow', 'FlowerBedOld'), 'CLEAN_GRASS'), **dict.fromkeys(('FenceOld', 'BoatOld', 'PierOld', 'BridgeOld', 'SwingOld', 'SlideOld', 'MooringOld', 'ParkGateOld'), 'CLEAN_WOOD'),
        **dict.fromkeys(('Rock', 'LetterBoxOld'), 'CLEAN_PUT_GENERAL')}
# Whose view doesn't go back by itself, as a story begins meanwhile
STAYS = {'S0014_05'}
# How many seconds each thing of a step takes to go, so that it goes under the brooms
SLOWLY = {'S0000_03': .85}
# Where a troop of cats lends a hand: it sweeps, or waters what is planted
TROOPS = {**dict.fromkeys(('S0000_03', 'S0000_10', 'S0002_02', 'S0004_02', 'S0003_01', 'S0006_01', 'S0009_01'), 'TYPE1'),
          **dict.fromkeys(('S0000_14', 'S0002_08', 'S0003_04', 'S0006_04', 'S0009_05'), 'TYPE2')}
# What visitors come for, once the section is complete: its class, the way that leads there, the seats (x, y, turn, height, and
# how far behind it one gets up, or where), and the queue (x, y, turn)
STANDS = dict(S0002=((6.5, 1.35), [(7.0, 1.95), (7.5, .75)], (4.2, .9)), S0004=((9.6, 3.2), [(10.25, 3.45), (10.65, 4.2)], (9.4, 2.2)),
              S0007=((-6.6, 6.6), [], (-7.2, 5.1)))  # the owner's place, its wares, the way out
FACILITIES = dict(S0002=('Facility0002Controller', (6.6, .7), [(5.45, 1.2, 85, 0, 0)], [(4.9, -.3, 20), (4.3, -1.1, 30)]),
                  S0004=('Facility0004Controller', (8.3, 1.0), [(8.5, 3.0, 80, 0, 0)], [(8.6, 2.05, 355), (7.75, 2.1, 80)]),
                  S0003=('Facility0003Controller', (-1.9, 23.3), [(-5.25, 22.6, 166, .05, 0), (-4.45, 22.8, 166, .05, 0), (-3.8, 21.95, 166, .05, 0), (-3.0, 22.15, 166, .05, 0)],
                         [(-1.7, 22.3, 290), (-1.4, 21.5, 300)]),
                  S0006=('Facility0006Controller', (6.2, 21.8), [(x, 23.4, 180, .3, 0) for x in (5.4, 7.0, 8.6)], [(4.6, 22.0, 60), (3.7, 21.8, 75)]),
                  S0009=('Facility0009Controller', (1.3, 28.2), [(1.2, 28.7, 0, 0, 0), (1.3, 28.7, 0, 0, 0)], [(.3, 28.2, 70), (-.5, 28.0, 75)]),
                  S0007=('Facility0007Controller', (-6.9, 4.9), [(-7.3, 5.95, -8, 0, 0)], [(-8.1, 5.1, 50), (-8.9, 5.0, 80), (-9.7, 4.9, 85)]),
                  S0000=('Facility0000Controller', (.6, -4.4), [(*one, .3, BESIDE.get(i, .62)) for i, one in enumerate(ROUND)],
                         [(.1, -4.7, 275), (1.0, -4.75, 275), (1.9, -4.75, 280)]))
# What else they have: places by name, with their height over the ground
SPOTS = dict(S0007=dict(MailBoxTransformOnTable=(-7.22, 6.5, -8, .74)),
             S0009=dict(mGoInsideWayPointList=[(1.2, 29.0, 0, 0), (1.2, 30.4, 0, 0)], mGoOutsideWayPointList=[(1.45, 30.3, 0, 0), (1.45, 28.9, 0, 0), (1.6, 27.9, 0, 0)],
                        mSwingWayPointList=[(-.6, 30.9, 0, 0)], mSwingEntrance=(-2.04, 31.35, 180, 0),
                        mSlideWayPointList=[(2.1, 30.9, 0, 0)], mWaitPointListForSlide=[(2.25, 33.4, 0, 0), (2.2, 32.5, 0, 0), (2.1, 31.7, 0, 0)], mSlideEntrance=(2.4, 34.4, 0, 0),
                        INPoint=(3.3, 34.6, 180, 0), OUTPoint=(3.3, 33.7, 180, 1.16), mSlideSetPoint=(3.3, 33.1, 180, 1.16),
                        RoundRunParent='../RoundRun', RunSpeed=-75, RunHostTransform='../RoundRun/Host'))
GUESTS = ['FarCocoa', 'FarRose', 'FarBlue', 'FarCalico', 'FarLilac']
# Around neglected places: x, y, half the size, and how high above the ground. Those that go first lie above the others, and have their colours where they overlap.
YARDS = dict(Cottage=(-5, 2.8, 3.6, 3.2, .05), Garden=(-4, -1.4, 3.3, 1.9, .04), Fountain=(0, 1.4, 2.6, 2.3, .03), Bakery=(5.1, 3.3, 3.6, 3.2, .02))

# Where the heroine lives from the start: x, y, turn, size
HOME = (-9.9, 1.5, 20, .72)
LAWN = (-7.5, -.1, 10, .8)                             # and where something of hers stands before it

GARDEN = ([('Bush', -9.5, .15, 20, .5), ('Rock', -9.0, -.3, 60, .4)],                       # before the game is complete, and afterwards
          [('PathStone', -9.55, .35, 10, .62), ('PathStone', -9.4, -.15, 70, .6), ('PathStone', -9.0, -.55, 30, .62)])

SCENERY = [
    ('Palm', -11.7, .4, 100, 1), ('Palm', 10.9, -1.0, 12, 1.1), ('Palm', 12.7, 2.3, 60, .9), 
    ('Palm', -12.9, 1.7, 250, .85), ('Palm', 12.0, 5.6, 20, 1), ('Palm', -12.6, 6.9, 170, .95),
    ('Bush', -11.9, 5.5, 0, .9), ('BushYellow', -1.9, 4.9, 77, .95), ('Bush', 1.9, 5.0, 150, .9),
    ('Bush', -2.4, 7.4, 300, 1.1), ('BushYellow', 2.9, 7.6, 20, 1.2), ('Bush', 12.6, .9, 100, .8),
    ('Bush', 2.6, -2.9, 200, .7), ('Bush', -9.1, 8.3, 120, 1),
    ('Tree', -4.3, 7.8, 0, 1.2), ('TreeLight', -5.4, 9.3, 60, 1.2), ('Tree', -9.6, 9.0, 130, 1.1), ('TreeLight', -3.4, 9.4, 200, 1.25),
    ('Tree', -5.4, 10.4, 260, 1.3), ('TreeLight', 4.6, 8.6, 20, 1.2), ('Tree', 6.4, 8.2, 90, 1.15), ('TreeLight', 8.2, 8.8, 160, 1.2),
    ('Tree', 3.6, 10.4, 220, 1.3), ('TreeLight', 6.2, 10.4, 300, 1.25), ('Tree', -1.8, 11.4, 50, 1.25), ('TreeLight', 1.9, 11.8, 110, 1.2),
    ('Tree', -8.4, 10.0, 10, 1.1),
    ('Rock', 9.7, -3.6, 20, 1.1), ('Rock', -6.4, -4.6, 200, .9), ('Rock', -13.9, 2.0, 90, 1.3), ('Rock', 13.7, 3.2, 300, 1),
    ('Palm', -10.4, 24.0, 30, 1), ('Palm', -8.6, 21.9, 200, 1.05), ('Palm', 11.4, 23.0, 320, 1), ('Palm', 12.6, 25.6, 70, 1.05), ('Palm', -12.2, 26.4, 140, .9),
    ('Tree', -8.9, 27.8, 0, 1.2), ('TreeLight', -7.8, 29.6, 60, 1.2), ('Tree', -5.8, 30.4, 130, 1.15), ('TreeLight', -3.9, 31.6, 200, 1.25),
    ('Tree', -2.2, 33.2, 260, 1.25), ('TreeLight', 5.9, 33.0, 20, 1.2), ('Tree', 8.9, 32.3, 90, 1.2), ('TreeLight', 9.0, 29.8, 160, 1.2),
    ('Tree', 10.8, 28.6, 220, 1.15), ('TreeLight', 4.0, 34.3, 300, 1.25), ('Tree', .2, 34.6, 50, 1.25), ('Tree', -9.9, 26.0, 10, 1.05),
    ('Bush', -1.4, 27.3, 10, 1), ('BushYellow', 4.4, 27.8, 77, 1), ('Bush', 6.4, 28.8, 150, 1), ('Bush', 11.9, 27.2, 300, .9), ('BushYellow', -9.7, 23.0, 20, .8),
    ('Rock', -8.8, 22.4, 60, 1.1), ('Rock', 10.6, 22.6, 100, 1),
    ('Ripple', -12.5, 20.5, 0, 1), ('Ripple', 14.5, 21.0, 0, 1), ('Ripple', -6.5, 17.0, 0, .9), ('Ripple', 7.5, 16.8, 0, .9), ('Ripple', 2, 39, 0, 1.2),
    ('Ripple', -7.5, -7.2, 0, 1), ('Ripple', -1.5, -8.3, 0, 1), ('Ripple', 10.5, -7.0, 0, 1), ('Ripple', 15.8, -2.5, 0, 1),
    ('Ripple', -16.5, -1.5, 0, 1), ('Ripple', 17.5, 8, 0, 1.2)] + FAIR_SCENERY

ANIMATED = {'PaperLanterns'}                          # these have templates of their own
MATERIALS = dict(Ripple='Ripples', Ground='Meadow', Sea='Water', FairGround='FairMeadow', FairSea='Water', Cherry='Leaves', Bamboo='Leaves', Palm='Fronds', Tree='Leaves', TreeLight='Leaves', Bush='Leaves', BushYellow='Leaves',
                 Tufts='Grass', FairTufts='Grass', **{name + 'Yard': 'Meadow' for name in YARDS})

TALL = {'Palm', 'Tree', 'TreeLight', 'Bamboo', 'Cherry'} # can be seen from afar, and get thin before the camera

# What nobody walks through: the middle and the size of its foot
FEET = dict(House=(0, -.05, 2.9, 2.5), Fountain=(0, 0, 1.9, 1.9), Palm=(0, 0, .3, .3), Tree=(0, 0, .5, .5), Bush=(0, 0, 1.1, .7),
            Rock=(.1, 0, .9, .6), Fence=(0, 0, 2, .1), FlowerBed=(0, 0, 1.7, 1), Campfire=(0, 0, .9, .9), DanceFloor=(0, 0, 2.6, 2.6), Stump=(0, 0, .4, .4), Lamp=(0, 0, .25, .25), FlowerStall=(0, 0, 1.3, .6), WeaponRack=(0, 0, 1.1, .3), Boat=(0, 0, 1.3, 2.1),
            BridgeOld=(0, 3.3, 1.6, 3), **FAIR_FEET, Stage=(0, 0, 3.7, 3.7), Grill=(0, 0, 2.9, 1.9), Slide=(0, -.7, 1.4, 3.8),
            PostOffice=(0, -.1, 2.8, 2.6), Mooring=(0, 0, 2, 2), LetterBox=(0, 0, .4, .4), Letters=(0, 0, 1, .7))
KINDS = dict(TreeLight='Tree', BushYellow='Bush', **dict.fromkeys(BEDS, 'FlowerBed'))              # what has the foot of another thing; houses and fountains of all designs have the same

# Over which places the cats walk; they go from each to those that are near. The first ones are the port.
WAYS = {'Port': [(6.1, -3.3)], 'Village': [
    (.6, -4.4), (.2, -2.6), (-.2, -.9), (-1.9, .1), (1.9, .2), (-2.1, 2.2), (2.2, 2.4), (0, 3.7), (-.1, 5.3), (.8, 6.6), (-.3, 8.6), (0, 10.6),
    (3.4, -1.9), (3.7, .9), (6.6, .7), (8.2, -1.4), (8.3, 1.0), (-4.2, .2), (-6.6, -.3), (-8.3, .1), (-10.4, 4.2), (-6.9, 4.9),
    (-4.2, 5.9), (3.9, 6.4), (6.7, 5.6), (11.2, 3.6), (1.5, -3.2), (-5.1, -3.7), (3.2, -4.2), (-10.4, -.9), (6.9, 7.2), (-2.2, 5.9), (.7, 12.9)]}
WAYS_OF_GROVE = {'Grove': [(.7, 20.6), (.9, 23.0), (1.6, 25.4), (-1.6, 24.7), (-1.9, 23.3), (-7.7, 23.5), (-8.2, 24.6), (3.6, 24.2), (6.2, 21.8), (9.3, 21.9), (10.2, 25.2),
              (.5, 27.6), (1.3, 28.2), (-1.4, 28.2), (5.4, 28.1), (-2.6, 28.7), (3.0, 22.4), (6.4, 27.3), (-2.7, 20.9), (-5.6, 20.9), (3.5, 27.2), (13.1, 24.8)]}
WAYS_OF = {0: WAYS, 1: WAYS_OF_GROVE, 2: FAIR_WAYS}
# The lands behind bridges: where the bridge begins, its turn, the places it joins, over what the camera may be then, and
# the step that opens the land
BRIDGES = [(1, (.7, 13.4, 0, (0, WAYS['Village'][-1]), (1, WAYS_OF_GROVE['Grove'][0])), [3.5, 0, 26], [19, 4, 9], 'NS_0003'),
           (2, (*FAIR_BRIDGE, (1, WAYS_OF_GROVE['Grove'][-1]), (2, FAIR_WAYS['Fair'][0])), [44, 0, 15], [35, 4, 24], 'NS_0010')]
SHORES = {way for _, (_, _, _, *ends), *_ in BRIDGES for _, way in ends}             # nobody rests there

# What moves of a thing, as its children
SMOKE = {'Name': 'Smoke', 'Transform': {'Position': [.66, 3.05, .41]}, 'ParticleSystem': {
    'Sprites': ['IslandArt/Smoke'], 'Rate': .9, 'Lifetime': [3.5, 5], 'Speed': [.3, .45], 'Size': [.4, .65], 'Spread': 9, 'Radius': .05,
    'Force': [.07, .02, 0], 'StartColor': [1, 1, 1, .5], 'StaysBehind': True,
    'SizeOverLife': [[[0, .4, 1.6, 1.6], [1, 1.8, 1.2, 1.2]]],
    'OpacityOverLife': [[[0, 0, 6, 6], [.18, 1, 0, 0], [1, 0, -1.5, 0]]]}}
SPRAY = {'Name': 'Spray', 'Transform': {'Position': [0, 1.45, 0]}, 'ParticleSystem': {
    'Sprites': ['IslandArt/Drop'], 'Rate': 26, 'Lifetime': [.75, .95], 'Speed': [1.5, 1.9], 'Size': [.05, .09], 'Spread': 24,
    'Force': [0, -5, 0], 'StartColor': [1, 1, 1, .9], 'OpacityOverLife': [[[0, 1, 0, 0], [.8, 1, 0, 0], [1, 0, 0, 0]]]}}
POOL = {'Name': 'Pool', 'Transform': {'Position': [0, .33, 0]}, 'MeshRenderer': {'Mesh': 'Pool', 'Materials': ['Water']}}
def pond(y, high, wide, deep):
    """Water that moves, over an oval."""
    return {**POOL, 'Transform': {'Position': [0, high, y], 'Scale': [wide / .97, 1, deep / .97]}}


def steam(x, high, y):
    return {'Name': 'Steam', 'Transform': {'Position': [x, high, y]}, 'ParticleSystem': {
        **SMOKE['ParticleSystem'], 'Rate': 1.6, 'Lifetime': [2.2, 3.4], 'Size': [.5, .8], 'Radius': .8, 'Speed': [.2, .35], 'StartColor': [1, 1, 1, .34]}}


def jet(high, much=26):
    return {**SPRAY, 'Transform': {'Position': [0, high, 0]}, 'ParticleSystem': {**SPRAY['ParticleSystem'], 'Rate': much}}


def smoke(x, high, y):
    return {**SMOKE, 'Transform': {'Position': [x, high, y]}}


FLAMES = {'Name': 'Flames', 'Transform': {'Position': [0, .2, 0]}, 'ParticleSystem': {
    'Sprites': ['IslandArt/Flame'], 'Rate': 15, 'Lifetime': [.45, .75], 'Speed': [.5, .9], 'Size': [.45, .65], 'Spread': 8, 'Radius': .12,
    'SizeOverLife': [[[0, .7, 1, 1], [.25, 1, 0, 0], [1, .1, -1, 0]]], 'OpacityOverLife': [[[0, 0, 8, 8], [.15, .9, 0, 0], [1, 0, -1.5, 0]]]}}
# Shines at night
LIGHT = {'Name': 'Light', 'Transform': {'Position': [.4, 1.5, 0]}, 'Animator': {'Controller': 'LampMotion'},
         'IslandOperatorByTime': {'Animator': '.', 'ActionTime': {'TimeStart': 17.6, 'TimeEnd': 6.2}}, 'ParticleSystem': {
             'Sprites': ['IslandArt/Glow'], 'Materials': ['Glow'], 'Rate': 0, 'Lifetime': [4, 4], 'Speed': [0, 0], 'Size': [1.9, 2.2], 'StartColor': [1, .62, .26, .34],
             'OpacityOverLife': [[[0, 0, 0, 0], [.4, 1, 0, 0], [.6, 1, 0, 0], [1, 0, 0, 0]]]}}
DOOR = {'Name': 'Door', 'Transform': {'Position': [-.29, 0, -1.35]}, 'MeshRenderer': {'Mesh': 'KeepDoor', 'Materials': ['Scenery']}, 'Animator': {'Controller': 'KeepDoorMotion'}}
MOVING = dict(Keep=[DOOR], Campfire=[], House=[SMOKE], HouseBlue=[SMOKE], HouseBread=[smoke(.8, 3.55, .45)], HouseTower=[smoke(1.25, 2.6, .35)],
              Fountain=[POOL, SPRAY], FountainFish=[POOL, jet(1.55)], FountainCat=[POOL, jet(.5, 10)],
              BathHouse=[pond(-.95, .15, 1.34, .84), steam(0, .25, -.95)], Garden=[pond(-1.05, .105, 1.29, .79)], Pottery=[smoke(1.05, 1.95, .1)],
              SushiBar=[steam(.9, .85, -.55)], TeaHouse=[smoke(0, 2.95, -.55)])


def light_at(high, size=1.0):
    return {**LIGHT, 'Transform': {'Position': [0, high, 0], 'Scale': [size] * 3}}


MOVING.update(Lamp=[LIGHT], Lantern=[light_at(.92, .8)], Lighthouse=[light_at(3.7, 2)])

# From there cats look out to sea.
next(new for key, _, new in PLACES if key == 'S0004_09').extend([
    *[('Stump', 9.4 + .89 * i, 11.25 - .45 * i, 70 * i, .9) for i in (-1, 0, 1)], ('Spectators', 9.4, 11.25, -27)])


def ride(name, motion, at=(0, 0), inside=(), **more):
    """Something that its own animator moves; x and the height of its middle."""
    return {'Name': name, 'Transform': {'Position': [at[0], at[1], 0]}, 'Animator': {'Controller': motion}, **more, 'Children': list(inside)}


def body_of(name):
    return {'Name': 'Seat', 'MeshRenderer': {'Mesh': name, 'Materials': ['Scenery']}}


RIDER = {'Name': 'PositionAdjust', 'Children': [{'Name': 'PlayerPoint'}]}
seat = lambda name, x, mesh, high: {'Name': f'Snoutle_Park_{name[0]}', 'Children': [ride(f'Snoutle_Park_Buranko_01_{name[1]}', 'ParkSwingMotion', (x, 2.03), [
    body_of(mesh), {'Name': 'ChiarInPos', 'Transform': {'Position': [0, high, 0], 'Angles': [0, 180, 0]}}])]}
door = lambda name, x, turn: {'Name': f'Snoutle_Park_Gate_01_{name}', 'Transform': {'Position': [x, 0, 0]}, 'Children': [
    {'Name': 'Door', 'Transform': {'Angles': [0, turn, 0]}, 'MeshRenderer': {'Mesh': 'ParkGateDoor', 'Materials': ['Scenery']}}]}
MOVING.update(
    ParkSlide=[ride('Snoutle_Park_Slide', 'ParkSlideMotion', inside=[RIDER]), ride('Slide_Sn', 'ParkSlideSmallMotion', inside=[RIDER])],
    Swing=[seat(('Buranko2', 'buranko1'), -.6, 'SwingSeat', -1.44), seat(('Buranko1', 'buranko2'), .6, 'SwingSeatPig', -1.44)],
    ParkGate=[door('door_02', -.86, 0), door('door_01', .86, 180)],
    SlideTower=[ride('Rokkaku_Slide', 'SlideTowerMotion', inside=[RIDER])])
