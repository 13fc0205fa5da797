"""What visitors find in the corners of the island: `blender -b -P corners.py` writes the fire and the spits with their motions,
and `-- NAME ...` only these bodies."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from jobs import GRILLED  # noqa: E402
from shows import *  # noqa: E402,F403


# ---- bodies

def spit():
    """A bowl of embers between two forks; whoever turns it sits before it."""
    bowl = spin(((.16, .02), (.27, .10), (.335, .24), (.35, .27), (.31, .27), (.22, .17), (.02, .16)), 'stone', 18).fade('stone_deep', '#e6ded6')
    embers = [ball((.07, .06, .045), (.14 * math.cos(2.4 * i) * (i / 9) ** .5 * 1.5, .14 * math.sin(2.4 * i) * (i / 9) ** .5 * 1.5, .215), ('#ff8a3d', '#6b4a3c', '#ffb65f')[i % 3], 6, 4) for i in range(10)]
    forks = []
    for y in (-.36, .36):
        forks += [tube([(0, y, 0), (0, y, .54)], [.030, .024], 'trunk', 6, 4)] + [tube([(0, y, .53), (side * .05, y, .58), (side * .065, y, .66)], [.022, .018, .014], 'trunk', 5, 4) for side in (-1, 1)]
    return shade(join(bowl, *embers, *forks), reach=.3)


def rod():
    """Its middle is the axis."""
    stick = tube([(0, -.48, 0), (0, .44, 0)], .014, 'stone_deep', 6, 2)
    crank = tube([(0, -.48, 0), (.055, -.485, 0)], .012, 'stone_deep', 5, 2) + tube([(.055, -.485, 0), (.055, -.57, 0)], .020, 'red', 7, 3)
    return shade(stick + crank, ground=None, reach=.1)


def roast(flesh, crust):
    """On a bone, as everybody likes it."""
    meat = ball((.125, .20, .125), (0, 0, 0), flesh, 14, 10, 2.4).wobble(.008, .3, 3)
    meat.paint(lambda x, y, z: mix(flesh, crust, .5 + .5 * math.sin(9 * math.atan2(z, x) + 14 * y)))
    bones = [ball((.032, .045, .032), (.012 * k, side * .235, .012 * k), 'cream', 7, 5) for side in (-1, 1) for k in (-1, 1)]
    return shade(join(meat, *bones), ground=None, reach=.12)


def dance_floor():
    """Round, of coloured boards, with a star in its middle."""
    colors = ('#ffd9a0', 'cream', '#f7b7c9', 'cream', '#a9dcee', 'cream')
    floor = spin(((1.62, 0), (1.62, .035), (1.56, .05), (1.05, .05), (1.02, .05), (.5, .05), (.47, .05), (.02, .05)), 'plank', 48)
    part = lambda x, y: int((math.degrees(math.atan2(y, x)) % 360) // 30)
    floor.paint(lambda x, y, z: 'wood' if math.hypot(x, y) > 1.555 or z < .03 else colors[part(x, y) % 6] if math.hypot(x, y) > 1.03 else
                colors[(part(x, y) + 1) % 6] if math.hypot(x, y) > .48 else 'yellow', crisp=True)
    return shade(floor, reach=.2)


def weapon_rack():
    """Toy swords and wands, for whoever wants to be a hero."""
    parts = [beam((side * .5, .14, 0), (side * .5, -.02, 1.02), .045, 'wood') for side in (-1, 1)] + [beam((-.56, .04, z), (.56, .04, z), .035, 'trunk') for z in (.30, .74)]
    blade = lambda color: cushion([(-.05, .06), (.05, .06), (.055, .42), (0, .53), (-.055, .42)], .045, 'plank', .02).turn(90).fade('plank', 'cream') + tube([(-.12, 0, .05), (.12, 0, .05)], .028, color, 7, 2) + tube([(0, 0, -.09), (0, 0, .04)], .026, color, 7, 3)
    star_ = lambda: tube([(0, 0, -.07), (0, 0, .36)], .020, 'white', 8, 4) + star(.12).turn(90).move(0, .06, .43)
    for i, make in enumerate((lambda: blade('red'), star_, lambda: blade('scarf'), lambda: blade('yellow'), star_)):
        parts.append(make().turn(-8, (-4, 3, 0, 4, -3)[i], 0).move(-.40 + .20 * i, -.03, .32))
    shield = ball((.2, .05, .22), (.0, -.09, .16), 'scarf', 18, 10) + star(.1).turn(90).move(0, -.10, .16)
    return shade(join(*parts) + shield.move(.0, -.02, .02), reach=.25)


def booklet_shelf():
    """Booklets in three colours, for whoever passes."""
    parts = [block(.66, .26, .08, 'wood', .02), *[block(.05, .24, .8, 'trunk', .015).move(side * .32, 0, 0) for side in (-1, 1)]]
    for row in range(3):
        parts.append(block(.62, .13, .03, 'plank', .01).turn(-12).move(0, -.06 + .05 * row, .16 + .22 * row))
        parts += [block(.15, .025, .19, 'cream', .004).turn(-14).move(x, -.05 + .05 * row, .19 + .22 * row) + block(.12, .012, .07, ('flower', 'scarf', 'yellow')[(k + row) % 3], .003).turn(-14).move(x, -.068 + .05 * row, .28 + .22 * row)
                  for k, x in enumerate((-.2, 0, .2))]
    return shade(join(*parts), reach=.25)


def counter():
    """A stall with flowers in buckets."""
    wood = block(1.25, .5, .52, 'plank', .05).paint(lambda x, y, z: mix('wood', 'plank', .4 + .4 * (int((x + 2) / .16) % 2)))
    parts = [wood, block(1.4, .62, .06, 'cream', .02).move(0, 0, .52)] + [beam((side * .62, .2, 0), (side * .62, .2, 1.42), .04, 'trunk') for side in (-1, 1)]
    roof = [block(.24, .95, .05, ('red', 'cream')[i % 2], .02).turn(-20).move(-.6 + .24 * i, -.04, 1.46) for i in range(6)]
    r = np.random.RandomState(5)
    buckets = []
    for i, x in enumerate((-.42, 0, .42)):
        pot = spin(((.08, 0), (.115, .17), (.125, .18), (.10, .17), (.02, .12)), ('scarf', 'yellow', 'flower')[i], 12)
        bloom = [flower(('flower', 'yellow', 'white', 'red', 'pink')[(i + k) % 5], .055 * math.cos(2.1 * k), .05 * math.sin(2.1 * k), .24 + r.uniform(0, .07), .085, 7 * i + k) for k in range(5)]
        buckets.append(join(pot, *[b.move(0, 0, .06) for b in bloom]).move(x, -.02, .58))
    return shade(join(*parts, *roof, *buckets), reach=.4)


NEW = dict(WeaponRack=weapon_rack, FlowerStall=counter, BookletShelf=booklet_shelf, Spit=spit, Rod=rod, RoastRaw=lambda: roast('#f2a09a', '#ffc9bd'), RoastDone=lambda: roast('#b5673a', '#e0984f'), RoastBurnt=lambda: roast('#4d3a35', '#6a4f45'),
           DanceFloor=dance_floor)


# ---- the fire

def glow(much, size, color, **more):
    return {'Sprites': ['IslandArt/Glow'], 'Materials': ['Glow'], 'Rate': much, 'Size': size, 'StartColor': color, 'OpacityOverLife': [[[0, 0, 6, 6], [.3, 1, 0, 0], [1, 0, -2, 0]]], **more}


def flames(size, much, wide):
    return {'Sprites': ['IslandArt/Flame'], 'Rate': much, 'Lifetime': [.5, .85], 'Speed': [.6 * size, 1.1 * size], 'Size': [.42 * size, .66 * size], 'Spread': 9, 'Radius': wide,
            'SizeOverLife': [[[0, .7, 1, 1], [.25, 1, 0, 0], [1, .1, -1, 0]]], 'OpacityOverLife': [[[0, 0, 8, 8], [.15, .95, 0, 0], [1, 0, -1.5, 0]]]}


def at(name, place, kind, what):
    return {'Name': name, 'Transform': {'Position': place}, kind: what}


def fire():
    sparks = glow(5, [.04, .08], [1, .75, .3, 1], Lifetime=[1.2, 2.2], Speed=[.9, 1.7], Spread=22, Radius=.12, Force=[.1, .15, 0])
    write_template('IslandFire', {'Name': 'IslandFire', 'IslandObjectController': {'mCreateAnimKind': 'NORMAL'}, 'Children': [
        at('Flames', [0, .16, 0], 'ParticleSystem', flames(1.35, 20, .15)), at('Heart', [0, .14, 0], 'ParticleSystem', flames(.8, 10, .05)),
        at('Sparks', [0, .5, 0], 'ParticleSystem', sparks), at('Light', [0, .35, 0], 'ParticleSystem', glow(2, [2.0, 2.6], [1, .55, .2, .22], Lifetime=[.8, 1.2], Speed=[0, 0])),
        {**smoke(0, 1.0, 0), 'Name': 'Smoke'}, {'Name': 'Crackle', 'SoundSource': {'Clip': 'FireCrackles', 'Loops': True, 'PlaysOnEnable': True, 'Flat': True, 'Volume': .8}, 'IslandSound': {}}]})


# ---- the spits: their motions take as long as those of whoever turns them

def spits():
    shown = lambda name, begin, end: track(f'Axis/{name}', 'Scale', {0: [0, 0, 0] if begin else [1, 1, 1], **({begin: [0, 0, 0], begin + .25: [1, 1, 1]} if begin else {}), end: [1, 1, 1], end + .06: [0, 0, 0], GRILLED: [0, 0, 0]}, rests=True)
    hidden = lambda name: track(f'Axis/{name}', 'Scale', {0: [0, 0, 0], GRILLED: [0, 0, 0]})
    work, taken = .52 * GRILLED, .56 * GRILLED
    turns = track('Axis', 'Rotation', {**{round(work * i / 24, 3): [0, 0, 90.0 * i] for i in range(25)}, GRILLED: [0, 0, 90.0 * 24]})
    puffs = lambda name, begin, end, much: track(name, 'Rate', {0: 0, begin: 0, begin + .4: much, end: much, end + .4: 0, GRILLED: 0}, 'ParticleSystem', True)
    idle = [track('Axis', 'Rotation', {0: [0, 0, 0], 2: [0, 0, 0]}), track('Axis/RoastRaw', 'Scale', {0: [0, 0, 0], .3: [1.12, 1.12, 1.12], .42: [1, 1, 1], 2: [1, 1, 1]}, rests=True),
            *[track(f'Axis/{name}', 'Scale', {0: [0, 0, 0], 2: [0, 0, 0]}) for name in ('RoastDone', 'RoastBurnt')],
            *[track(name, 'Rate', {0: 0, 2: 0}, 'ParticleSystem') for name in ('Steam', 'Smoke')]]
    write_json('SpitMotion.AnimatorController', {'Layers': [{'States': [
        state('idle', 2, idle),
        state('success', GRILLED, [turns, shown('RoastRaw', 0, 2.4), shown('RoastDone', 2.4, taken), hidden('RoastBurnt'), puffs('Steam', 1.2, work, 5), puffs('Smoke', 0, .1, 0)]),
        state('failure', GRILLED, [turns, shown('RoastRaw', 0, 1.8), shown('RoastDone', 1.8, 3.2), shown('RoastBurnt', 3.2, taken), puffs('Steam', 1.0, 3, 5), puffs('Smoke', 2.8, taken + .6, 9)])]}]})
    cloud = lambda color, size: {**SMOKE['ParticleSystem'], 'Rate': 0, 'Lifetime': [1.0, 1.7], 'Speed': [.4, .7], 'Size': size, 'StartColor': color}
    high = .62
    write_template('IslandSpit', {'Name': 'IslandSpit', 'Animator': {'Controller': 'SpitMotion'}, 'Children': [
        here('Spit'), at('Flames', [0, .2, 0], 'ParticleSystem', flames(.55, 9, .12)),
        {'Name': 'Axis', 'Transform': {'Position': [0, high, 0]}, 'Children': [here('Rod')] + [here(name) for name in ('RoastRaw', 'RoastDone', 'RoastBurnt')]},
        at('Steam', [0, high + .12, 0], 'ParticleSystem', cloud([1, 1, 1, .55], [.2, .34])), at('Smoke', [0, high + .1, 0], 'ParticleSystem', cloud([.25, .22, .24, .8], [.3, .5]))]})


if __name__ == '__main__':
    wanted = sys.argv[sys.argv.index('--') + 1:] if '--' in sys.argv else []
    for name, make in NEW.items():
        if not wanted or name in wanted:
            clear()
            write(name, make())
    if not wanted or 'scenes' in wanted:
        fire()
        spits()
