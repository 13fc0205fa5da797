"""The race: a long straight through the fair, in pieces that follow each other without end. `blender -b -P racetrack.py`
writes their bodies and where all of it stands, `-- place` only the latter, `-- LOOK.png` a picture.

The game moves the pieces to the left, so that the pigs run to the right and stay before the camera.
"""
import json
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import contests as fair  # noqa: E402
import kit  # noqa: E402
from contests import BLUE, RED, bulb, festoon, pole, tent  # noqa: E402
from ruins import node  # noqa: E402
from things import *  # noqa: E402,F403

TARGET = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'bundles', 'events')
LONG, PIECES = 24.0, 3
NEAR, FAR = -2.05, 1.95                                    # edges of the track
FENCE, PATH = 5.1, 6.3                                     # behind which they cheer
LANES = (-.75, .85)                                        # of the player and the rival
SIZE = 1.32                                                # of the riders


def around(x, times, off=0.0):
    """A wave that fits into a piece."""
    return math.sin(math.tau * (times * x / LONG + off))


def soil():
    """Light and dark grass in turns, and the lane of sand with the marks of many hooves."""
    track = lambda x, y: min(y - NEAR, FAR - y)
    yard = lambda x, y: min(y - FENCE - .15 - .12 * around(x, 3), 8.1 + .3 * around(x, 2, .3) - y)

    def dirt(x, y, d):
        marks = .5 + .5 * math.sin(y * 7 + .9 * around(x, 6)) * (.6 + .4 * around(x, 14, y * .2))
        return mix('#f0bf86', '#fbdcaa', .25 + .45 * marks * smooth(0, .4, d))

    def meadow(x, y, d):
        spots = .22 * around(x, 5, y * .11) * math.sin(y * 1.3) + (.24 if int((x % LONG) / 1.5) % 2 else 0)
        return mix(mix('grass_deep', 'grass', .4), 'grass_light', min(1, max(0, .32 + spots)))
    layers = [(track, dirt), (yard, lambda x, y, d: mix('sand_wet', 'sand', smooth(0, .5, d))), (lambda x, y: 1, meadow)]
    return land((0, -8, LONG, 22), .5, layers)


def kerb(y):
    n = 24
    stripes = [block(LONG / n + .005, .24, .16, RED if i % 2 else 'white', .05, ((i + .5) * LONG / n, y, -.02)) for i in range(n)]
    return join(*stripes)


def fence():
    posts = [tube([(x, FENCE, -.05), (x, FENCE, .62)], .07, 'white', 6, 2) + ball(.09, (x, FENCE, .66), 'yellow', 7, 5) for x in np.arange(1, LONG, 2)]
    rails = [tube([(0, FENCE, z), (LONG, FENCE, z)], .035, 'white', 5, 2, tips=False) for z in (.26, .5)]
    flags = []
    for i in range(24):
        x = i + .5
        flags.append(Shape([(x - .2, FENCE - .05, .48), (x + .2, FENCE - .05, .48), (x, FENCE - .07, .12)], [(0, 1, 2), (2, 1, 0)], (RED, 'yellow', BLUE, 'flower')[i % 4]))
    return join(*posts, *rails, *flags)


def lights(number):
    """Poles with lamps between them, from one piece to the next."""
    poles = [pole(x, 8.9, 4.2, (RED, BLUE, 'yellow')[(i + number) % 3]) for i, x in enumerate((0, 8, 16))]
    return join(*poles, *[festoon((x, 8.9, 4.1), (x + 8, 8.9, 4.1), .75, 10, .1) for x in (0, 8, 16)])


def green(seed, spots):
    woods = [leaf_tree(1), leaf_tree(2, 'grass_deep'), fair.cherry(5)]
    r = np.random.RandomState(seed)
    out = [woods[k].copy().scale(s).turn(0, 0, r.uniform(0, 360)).move(x, y) for x, y, k, s in spots]
    out += [woods[i % 2].copy().scale(r.uniform(1.3, 1.8)).turn(0, 0, r.uniform(0, 360)).move(x, 18.5 + r.uniform(-.8, 1)) for i, x in enumerate(np.arange(1.2, LONG, 2.6))]
    out += [bush(i, ('flower', 'yellow', 'white')[i % 3]).scale(r.uniform(.55, .7)).move(x, 3.4 + r.uniform(-.35, .4)) for i, x in enumerate(np.arange(2.0, LONG, 4.3) + r.uniform(-.8, .8, 6))]
    return out


def booth(color):
    """With a striped roof, and sweets on its counter."""
    parts = [block(2.6, 1.1, .95, 'plank', .06), block(2.8, 1.3, .10, 'cream', .04, (0, 0, .93))]
    parts += [tube([(x, y, 0), (x, y, 2.2)], .06, 'white', 6, 2) for x in (-1.25, 1.25) for y in (-.5, .5)]
    parts += [block(2.9 / 8, 1.7, .08, color if i % 2 else 'cream', .02, ((i - 3.5) * 2.9 / 8, 0, 0)).turn(12).move(0, 0, 2.25) for i in range(8)]
    parts += [ball((.18, .05, .16), ((i - 3.5) * 2.9 / 8, -.86, 2.02), color if i % 2 else 'cream', 8, 5) for i in range(8)]
    r = np.random.RandomState(len(color))
    parts += [ball(s, (x, -.25, 1.03 + s), c, 8, 6) for x, s, c in zip(np.linspace(-1.1, 1.1, 8), r.uniform(.09, .15, 8), ('pink', 'red', 'yellow', 'scarf') * 2)]
    return join(*parts)


def wheel():
    """Of the ferris wheel, to turn around its middle; the cabins hang by themselves."""
    ring = lambda r, y: tube([(r * math.cos(a), y, r * math.sin(a)) for a in np.linspace(0, math.tau, 33)], .075, 'cream', 6, 40, tips=False)
    spokes = [tube([(0, y, 0), (3.1 * math.cos(a), y, 3.1 * math.sin(a))], .05, (RED, 'yellow', BLUE, 'flower')[i % 4], 5, 2) for i, a in enumerate(np.linspace(0, math.tau, 13)[:-1]) for y in (-.35, .35)]
    lamps = [bulb(3.1 * math.cos(a), -.42, 3.1 * math.sin(a), .10) for a in np.linspace(0, math.tau, 25)[:-1]]
    return join(ring(3.1, -.35), ring(3.1, .35), ring(2.0, 0), *spokes, *lamps, ball(.34, (0, -.1, 0), 'yellow', 12, 8))


def cabin(color):
    return shade(join(block(.66, .6, .42, color, .1, (0, 0, -.78)), tube([(0, 0, 0), (0, 0, -.2)], .03, 'trunk', 5, 2), spin(((.44, -.25), (.36, -.14), (.02, -.05)), color, 12), *[tube([(x, 0, -.4), (x, 0, -.2)], .03, 'white', 5, 2) for x in (-.28, .28)]), ground=None, reach=.3)


def piece(number):
    out = [kerb(NEAR - .1), kerb(FAR + .1), fence(), lights(number)]
    put = lambda shape, x, y, turn=0, size=1.0: out.append(shape.scale(size).turn(0, 0, turn).move(x, y))
    if number == 0:
        put(fair.stage_place(), 12, 13.2)
        put(tent(1.6, 3.4, (BLUE, 'cream')), 4.4, 13.6)
        put(tent(1.6, 3.4, ('yellow', 'cream')), 19.8, 13.6)
        spots = ((7.2, 3.3, 2, .62), (1.0, 15.4, 0, 1.4))
    elif number == 1:
        put(booth(RED), 4.4, 11.6, 4)
        put(booth(BLUE), 9.0, 11.8, -3)
        put(tent(1.9, 4.0, ('flower', 'cream')), 14.4, 14.2)
        put(tent(1.4, 3.0, (RED, 'cream')), 19.6, 12.8)
        spots = ((18.0, 3.3, 2, .6), (22.8, 14.8, 1, 1.5), (1.0, 14.6, 0, 1.4), (10.8, 15.2, 1, 1.3))
    else:
        legs = [tube([(12 + s * 1.7, 14 + y, 0), (12, 14 + y * .6, 4.3)], .12, 'white', 7, 3) for s in (-1, 1) for y in (-.7, .7)]
        out.append(join(*legs, block(4.2, 2.0, .3, 'plank', .08, (12, 14, 0))))
        put(booth('yellow'), 6.4, 11.4, 5)
        put(tent(1.5, 3.2, (BLUE, 'cream')), 2.0, 13.4)
        put(tent(1.7, 3.7, ('yellow', 'cream')), 20.4, 13.8)
        spots = ((13.0, 3.4, 2, .66), (16.8, 12.4, 0, 1.2))
    whole = [shade(one, reach=.5, rays=16) for one in out] + green(number, spots)
    return join(shade(soil(), whole, None, .7, .9, 12), *whole)


def sky():
    """The last hour of the sun, with clouds that rest far away."""
    wide, low, high, far = 60, -4, 40, 46
    tones = ((0, '#ffe3a8'), (5, '#ffbfa4'), (13, '#c79fe0'), (26, '#8b98ea'), (99, '#8b98ea'))
    rows = lambda z: next(mix(a, b, smooth(0, 1, (z - p) / (q - p))) for (p, a), (q, b) in zip(tones, tones[1:]) if z <= q)
    zs, xs = list(range(low, high + 1, 2)), list(range(-wide, wide + 1, 20))
    points = [(x, far, z) for z in zs for x in xs]
    n = len(xs)
    wall = Shape(points, [(i, i + 1, i + n + 1, i + n) for i in range(len(points) - n) if (i + 1) % n], 'cream').paint(lambda x, y, z: rows(max(z, 0)))
    hills = []
    for k, (y, high_, color) in enumerate(((44, 4.6, '#c9a0cf'), (42, 3.2, '#b6a6b4'), (40, 2.0, '#9db98a'))):
        ridge = [(x, high_ * (.75 + .25 * math.sin(x * .09 * (k + 1) + k) + .12 * math.sin(x * .31 + k))) for x in np.linspace(-wide, wide, 61)]
        points = [(x, y, z) for x, z in ridge] + [(x, y, -4) for x, _ in ridge]
        hills.append(Shape(points, [(i + 61, i + 62, i + 1, i) for i in range(60)], color).paint(lambda x, y, z, c=color: mix(c, '#ffd9a8', .35 if z < 0 else 0)))
    r, clouds = np.random.RandomState(3), []
    for x, z, s in ((-31, 15, 2.6), (-12, 20, 2.0), (13, 17, 2.9), (33, 21, 2.2), (-44, 23, 2.4)):
        lumps = [(0, 0, 1.0)] + [(r.uniform(-1.7, 1.7), r.uniform(-.1, .3), r.uniform(.5, .75)) for _ in range(5)]
        clouds.append(join(*[ball((s * k * 1.2, .5, s * k * .7), (x + s * a, 43, z + s * b), 'white', 14, 8) for a, b, k in lumps]).paint(lambda x, y, h, z=z: mix('#f6b7b4', '#fff1dc', smooth(z - 1.4, z + 1.6, h))))
    return join(wall, *hills, *clouds)


def gate(text_color=RED):
    """The goal: a bow over the track, with cats' ears and a chequered cloth."""
    posts = [pole(0, y, 3.9, text_color) for y in (NEAR - .35, FAR + .35)]
    wide = FAR - NEAR + .7
    n = 12
    cloth = []
    for i in range(n):
        for k in range(2):
            cloth.append(block(.10, wide / n, .34, 'white' if (i + k) % 2 else '#5a3a2a', .01, (0, NEAR - .35 + (i + .5) * wide / n, 3.0 + .34 * k)))
    bow = [tube([(0, NEAR - .35, 3.78), (0, (NEAR + FAR) / 2, 4.0), (0, FAR + .35, 3.78)], .10, 'yellow', 7, 9)]
    lamps = [bulb(-.12, y, 3.92, .09) for y in np.linspace(NEAR, FAR, 9)]
    line = [block(.42, .42, .012, 'white' if (i + k) % 2 else '#5a3a2a', .004, (-.21 + .42 * k, NEAR + .2 + i * .42, .0)) for i in range(9) for k in range(2)]
    return shade(join(*posts, *cloth, *bow), ground=0, reach=.4) + join(*lamps, *line)


# ---- where it stands in the game, where z is the depth

CROWD = (('CatBlue', .9), ('CatSnow', 3.3), ('CatCocoa', 5.8), ('CatCream', 8.4), ('CatCoal', 11.2), ('CatSnow', 13.6), ('CatCream', 16.3), ('CatBlue', 18.9), ('CatCocoa', 21.6))
MATERIAL = 'RaceEvening'


DUST = {'Sprites': ['IslandArt/Smoke'], 'Rate': 9, 'Lifetime': [.5, .8], 'Speed': [.2, .6], 'Radius': .16, 'Spread': 60, 'Force': [-5, .6, 0], 'Size': [.28, .5], 'Angle': [0, 360], 'StartColor': [1, .93, .78, .9],
        'SizeOverLife': [[[0, .4, 0, 2], [1, 1.3, .4, 0]]], 'OpacityOverLife': [[[0, .9, 0, 0], [.4, .8, 0, 0], [1, 0, -1, 0]]], 'PlaysAtOnce': False}
CONFETTI = {'Sprites': ['IslandArt/Confetti'], 'Rate': 0, 'Duration': 3, 'Loops': False, 'PlaysAtOnce': False, 'Lifetime': [2.4, 3.6], 'Speed': [.1, .6], 'Radius': 3.6, 'Spread': 180, 'Drag': .5, 'Force': [0, -1.3, 0],
            'Size': [.10, .17], 'Angle': [0, 360], 'Spin': [-260, 260], 'OpacityOverLife': [[[0, 1, 0, 0], [.8, 1, 0, 0], [1, 0, -5, 0]]]}


def confetti():
    colors = ((1, .66, .16), (1, .3, .42), (.31, .71, .86), (.97, .56, .75), (.56, .82, .38))
    return {**node('Confetti', (0, 4.6, -.6)), 'ParticleSystem': {**CONFETTI, 'MaxParticles': 1}, 'Children': [
        {'Name': f'Color{i}', 'ParticleSystem': {**CONFETTI, 'Rate': 11, 'Bursts': [{'Time': 0, 'Count': 22}], 'StartColor': [*c, 1]}} for i, c in enumerate(colors)]}


def body(name, mesh, **more):
    return {'Name': name, 'MeshRenderer': {'Mesh': mesh, 'Materials': [MATERIAL]}, **more}


def lay():
    at_ = lambda x, y, z: (x, z, y)
    pieces = []
    for i in range(PIECES):
        guests = [{**node(f'Guest{k + 1}', at_(x + .4 * i, FENCE + .75 + .35 * (k % 2), 0)), 'Animator': {'Controller': 'CompanionMotion'},
                   'Children': [{'Name': 'Body', 'SkinnedMeshRenderer': {'Mesh': 'Far' + cat[3:], 'Materials': ['Felt']}}]} for k, (cat, x) in enumerate(CROWD[i % 2::2])]
        more = []
        if i == 2:
            cabins = [{**node(f'Cabin{k + 1}', at_(3.1 * math.cos(a), 0, 3.1 * math.sin(a))), 'Children': [body('Body', f'RaceCabin{k % 3 + 1}')]} for k, a in enumerate(np.linspace(0, math.tau, 7)[:-1])]
            more = [{**node('Wheel', at_(12, 14, 4.3)), 'Children': [body('Rim', 'RaceWheel'), *cabins]}]
        pieces.append({**node(f'Piece{i + 1}', (i * LONG - LONG * PIECES / 2, 0, 0)), 'Children': [body('Ground', f'RacePiece{i + 1}'), *guests, *more]})
    riders = []
    for name, color, lane in (('Player', 'Red', LANES[0]), ('Rival', 'Blue', LANES[1])):
        seat = (0, round(fair.PIG * .545 + .01, 3), round(.10 * fair.PIG, 3))
        riders.append({**node(name, at_(0, lane, 0)), 'Children': [
            {'Name': 'Hop', 'Transform': {'Angles': [0, -62, 0], 'Scale': [SIZE] * 3}, 'Children': [
                {'Name': 'Pig', 'Transform': {'Scale': [fair.PIG] * 3}, 'Animator': {'Controller': 'RacePigMotion'}, 'Children': [{'Name': 'Body', 'SkinnedMeshRenderer': {'Mesh': f'RacePig{color}', 'Materials': ['Felt']}}]},
                {**node('Seat', seat)}, body('Rod', f'RaceRod{color}'), body('Bait', 'RaceBait', Transform={'Position': [.03, 1.98, -1.30]}), body('Acorn', 'RaceAcorn', Active=False, Transform={'Position': [0, .30, -1.12], 'Angles': [10, 0, 14]})]},
            {**node('Dust', (-1.1, .42, -.1)), 'ParticleSystem': dict(DUST)}]})
    racer = lambda name: {'Root': f'./{name}', 'Hop': f'./{name}/Hop', 'Seat': f'./{name}/Hop/Seat', 'Pig': f'./{name}/Hop/Pig', 'Rod': f'./{name}/Hop/Rod', 'Bait': f'./{name}/Hop/Bait', 'Acorn': f'./{name}/Hop/Acorn', 'Dust': f'./{name}/Dust'}
    scene = {'Name': 'GrunbelRaceField', 'Transform': {'Position': [600, 0, 0]}, 'GrunbelRaceField': {
        'Eye': './Eye', 'Racers': [racer('Player'), racer('Rival')], 'Pieces': [f'./Piece{i + 1}' for i in range(PIECES)], 'Goal': './Goal', 'Wheel': './Piece3/Wheel', 'Confetti': './Confetti', 'PieceLength': LONG, 'avatarTemplate': 'BLTIN_Avatar'}, 'Children': [
            {'Name': 'Eye', 'Camera': {'Orthographic': False, 'FieldOfView': 26, 'NearPlane': 2, 'FarPlane': 90, 'Clearing': 'Color', 'Background': [.78, .62, .88, 1], 'Depth': 1}},
            body('Sky', 'RaceSky'), *pieces, body('Goal', 'RaceGoal', Active=False), *riders, confetti()]}
    with open(os.path.join(TARGET, 'GrunbelRaceField.template'), 'w') as file:
        file.write(json.dumps([scene]).replace('{"Name": ', '\n{"Name": ').replace('[\n', '[', 1) + '\n')


def write(name, shape):
    clear()
    made = build(shape, name)
    export([made], os.path.join(TARGET, name + '.glb'))
    print(f'{name}: {shape.triangles()} triangles', flush=True)


def main():
    lay()
    if sys.argv[-1] == 'place':
        return
    kit.FINE = .6
    for i in range(PIECES):
        write(f'RacePiece{i + 1}', piece(i))
    write('RaceWheel', shade(wheel(), ground=None, reach=.2, rays=12))
    for i, color in enumerate((RED, 'yellow', BLUE)):
        write(f'RaceCabin{i + 1}', cabin(color))
    write('RaceSky', sky())
    kit.FINE = .8
    write('RaceGoal', gate())


if __name__ == '__main__':
    clear()
    main()
