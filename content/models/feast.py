"""The noodle tables of the eating contest: `blender -b -P feast.py` writes their bodies, how cats eat there, and where
everything stands; `-- place` writes only the latter, and `-- NAME…` only these bodies.

Each team has a table of its own, so that a tall window can show one behind the other."""
import json
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import cat as cats  # noqa: E402
import kit  # noqa: E402
from contests import BLUE, RED, bowl, festoon, fishcake, pole, tent, tower_of_bowls  # noqa: E402
from partner import *  # noqa: E402,F403
from ruins import TARGET, node  # noqa: E402
from things import *  # noqa: E402,F403

TOP, WIDE, DEEP = .74, 3.5, 1.1                # of a table
SEATS = (-.83, .83)                            # of its two cats, from its middle
BEHIND, HIGH, BIG = .98, .60, 1.30             # how far from the table, how high, and how large the cats sit
PILES = (2, 4, 6, 9, 12, 16)                   # empty bowls beside a cat, the more the further it has come


# ---- how they eat: their paws at the bowl, their mouths above it

RIM = dict(paw_L=((.085, -.17, .24), (-60, 0, -20)), paw_R=((-.085, -.17, .24), (-60, 0, 20)))
EATS = but(SIT, **RIM, gaze=(15, 0, 0), neck=(0, -.05, -.10), eyes='happy', mouth=True)
SUCKS = but(EATS, gaze=(7, 0, 0), neck=(0, -.045, -.075), mouth=False, size=(.99, .99, 1.02))
CHEWS = but(EATS, gaze=(5, 5, 4), neck=(0, -.045, -.08), mouth=False, size=(1.025, 1.025, .985))
slurps = acted((0, EATS), (.14, EATS), (.30, SUCKS), (.42, SUCKS), (.54, CHEWS), (.64, but(CHEWS, gaze=(5, -5, -4), size=(1, 1, 1))), (.74, CHEWS), (.84, but(CHEWS, gaze=(5, -5, -4), size=(1, 1, 1))), (1, EATS),
               life=lambda t: breath(t, 1, .7))
HUNGRY = but(SIT, **RIM, gaze=(8, 0, 0), eyes='open')
waits = acted((0, HUNGRY), *eyes_shut(HUNGRY, .12), (.26, but(HUNGRY, gaze=(14, 6, 6), mouth=True)), (.44, but(HUNGRY, gaze=(14, -6, -6), mouth=True)), (.56, HUNGRY), (.70, but(HUNGRY, gaze=(-2, 0, 20))), *eyes_shut(HUNGRY, .84),
              (1, HUNGRY), life=breath)
FULL = but(SIT, hips=((0, -.02, -.085), (-46, 0, 0)), gaze=(-9, 0, 0), eyes='happy', paw_L=((.0, -.20, .17), (-40, 0, -20)), paw_R=((.0, -.20, .20), (-40, 0, 20)))
full = acted((0, FULL), (.25, but(FULL, paw_R=((-.05, -.20, .14), (-40, 0, 20)), gaze=(-9, 5, 4))), (.5, FULL), (.75, but(FULL, paw_R=((.05, -.20, .14), (-40, 0, 20)), gaze=(-9, -5, -4))), (1, FULL), life=breath)
MEALS = dict(slurps=(slurps, 1.5), waits=(waits, 3.6), full=(full, 2.4))


def motions():
    kit.FINE = .3
    rig = skeleton('cat', BONES)
    for action, (pose, seconds) in MEALS.items():
        act(rig, action, seconds, pose, 2, GROWING, JUMPING)
    export([rig, build(ball((.01, .01, .01)).bone('root'), 'Feast', rig)], os.path.join(cats.TARGET, 'CatFeast.glb'))


# ---- the tables

def table(color):
    n, parts = 9, [block(WIDE - .04, DEEP, .10, mix(color, 'white', .12), .04, (0, 0, TOP - .1)), block(WIDE - .3, DEEP - .3, TOP - .12, 'trunk', .05)]
    for i in range(n):
        x = (i + .5 - n / 2) * WIDE / n
        parts.append(board(rounded([(-.2, -.30), (.2, -.30), (.2, .3), (-.2, .3)], .16), .05, 'cream' if i % 2 else color, .015).move(x, -DEEP / 2 - .02, TOP - .32))
    for x in SEATS:
        seat = cushion(oval(0, 0, .46, .40, 18), .16, mix(color, 'white', .25), .07).move(x, BEHIND + .06, HIGH - .16)
        parts += [seat, spin(((.30, 0), (.26, .2), (.26, HIGH - .16)), 'wood', 14).move(x, BEHIND + .06)]
    return shade(join(*parts), reach=.6)


def riser():
    """Below the table behind, in tall windows."""
    return shade(join(block(WIDE + .5, 2.6, .95, 'plank', .06, (0, .5, 0)).fade('wood', 'cream'), *[block(WIDE + .54, .05, .07, 'wood', .02, (0, -.81, z)) for z in (.25, .55)]), reach=.5)


# ---- what there is to eat, one after another

def plate(color='cream'):
    return spin(((.10, 0), (.30, .02), (.42, .09), (.40, .105), (.10, .05)), color, 24)


def dumplings():
    out = [spin(((.34, 0), (.37, .03), (.37, .20), (.33, .20), (.32, .10), (.02, .10)), 'plank', 24).bands(24, lambda t: 'wood' if .25 < t < .35 else None)]
    for i in range(7):
        a, r = math.tau * i / 6, .21 if i < 6 else 0
        one = ball((.115, .115, .095), (0, 0, .17), '#fff3df', 14, 9).bend(lambda x, y, z: (x * (1 + .06 * math.cos(8 * math.atan2(y, x))), y * (1 + .06 * math.cos(8 * math.atan2(y, x))), z))
        out.append((one + ball((.03, .03, .03), (0, 0, .265), ('flower', 'leaf', 'orange')[i % 3], 8, 6)).move(r * math.cos(a), r * math.sin(a)))
    return join(*out)


def pancakes():
    out = [plate('white')]
    for i in range(5):
        out.append(spin(((.26, 0), (.29, .03), (.27, .06), (.02, .065)), '#e9a558', 24).paint(lambda x, y, z: '#ffdf9e' if math.hypot(x, y) > .272 else '#e9a558').move(.014 * math.sin(i * 2), .014 * math.cos(i * 3), .06 + .058 * i))
    top = cushion([(.22 * (1 + .16 * math.sin(5 * a)) * math.cos(a), .22 * (1 + .16 * math.sin(5 * a)) * math.sin(a)) for a in np.linspace(0, math.tau, 30)[:-1]], .03, '#d9772f', .012).move(0, 0, .345)
    return join(*out, top, block(.13, .13, .06, '#fff0a0', .02, (.02, 0, .37)).turn(0, 0, 20), ball((.06, .06, .06), (-.11, -.08, .40), 'red', 10, 7))


def fish():
    out = [plate('scarf')]
    for i, (x, a) in enumerate(((-.10, 14), (.09, -10))):
        body_ = ball((.28, .085, .075), (0, 0, 0), ('#f2a35a', '#f28f7d')[i], 16, 9).bend(lambda x, y, z: (x, y * (1 - .55 * max(0, x)), z))
        tail = board(rounded([(.22, -.01), (.37, -.10), (.34, 0), (.37, .10)], .02), .04, ('#e0843c', '#e06f60')[i]).turn(90)
        stripes = [ball((.014, .07, .05), (-.08 + .08 * k, 0, .035), '#b85a34', 6, 5) for k in range(3)]
        out.append(join(body_, tail, *stripes, ball((.018, .012, .018), (-.19, -.05, .035), 'eye', 6, 5)).turn(0, 0, a).move(0, x, .13))
    return join(*out, ball((.07, .07, .035), (.25, .2, .11), 'yellow', 10, 6), ball((.10, .05, .03), (-.25, .18, .12), 'leaf', 8, 5))


def cake():
    out = [plate('pink')]
    for r, z, color in ((.28, .06, 'pink'), (.19, .24, 'cream')):
        out.append(spin(((r, 0), (r * 1.02, .03), (r * 1.02, .14), (r * .94, .18), (.02, .18)), color, 24).move(0, 0, z))
        out += [ball((r * .17, r * .17, r * .15), (r * math.cos(a), r * math.sin(a), z + .165), 'white', 8, 6) for a in np.linspace(0, math.tau, 13)[:-1]]
    return join(*out, ball((.07, .07, .07), (0, 0, .48), 'red', 12, 8), tube([(0, 0, .54), (.02, 0, .60), (.06, 0, .63)], .01, 'leaf', 4, 3))


def strand():
    """From the bowl up to the mouth; its foot is where it begins."""
    out = []
    for k in range(5):
        a = math.tau * k / 5
        line = [((.055 * (1 - t) + .022) * math.cos(a + 1.4 * t), (.055 * (1 - t) + .022) * math.sin(a + 1.4 * t), t) for t in np.linspace(0, 1, 9)]
        out.append(tube(line, .021, mix('#ffc23d', '#ffe08a', .2 * k), 6, 12))
    return join(*out)


FOODS = (('Noodles', lambda: bowl(.40, 'orange')), ('Dumplings', dumplings), ('Pancakes', pancakes), ('Fish', fish), ('Cake', cake))


# ---- the fair around them

def fairground():
    r = np.random.RandomState(6)
    still = []
    put = lambda shape, x, y, turn=0, size=1: still.append(shape.copy().scale(size).turn(0, 0, turn).move(x, y))
    for x, y, wide, colors in ((-5.6, 4.8, 1.9, (RED, 'cream')), (-.3, 7.2, 1.6, ('flower', 'cream')), (5.4, 5.0, 1.8, (BLUE, 'cream')), (-10.4, 6.2, 1.6, ('yellow', 'cream')), (10.2, 6.4, 1.7, ('orange', 'cream'))):
        put(shade(tent(wide, wide * 2.15, colors), reach=.6), x, y)
    posts = ((-4.3, 1.9), (-7.9, -.6), (4.3, 1.9), (7.9, -.6))
    for i, (x, y) in enumerate(posts):
        still.append(pole(x, y, 4.4, (RED, 'yellow', BLUE, 'yellow')[i]))
    at_ = lambda i: (*posts[i], 4.35)
    still += [festoon(at_(0), at_(2), .75, 15, .11), festoon(at_(1), at_(0), .45, 7, .11), festoon(at_(2), at_(3), .45, 7, .11)]
    trees = [leaf_tree(1), leaf_tree(2, 'grass_deep'), leaf_tree(4, 'leaf')]
    for i, x in enumerate(np.linspace(-15, 15, 13)):
        put(trees[i % 3], x + r.uniform(-.5, .5), 9.6 + r.uniform(-.5, 1.0) - .012 * x * x, r.uniform(0, 360), r.uniform(1.3, 1.75))
    for i, (x, y) in enumerate(((-3.0, 4.6), (2.7, 4.9), (-7.9, 3.6), (7.9, 3.7), (-8.9, 1.0), (8.9, 1.2))):
        put(bush(i, ('flower', 'yellow', 'white')[i % 3]), x, y, 0, .8)
    yard = lambda x, y: 5.0 - math.hypot(x * .72, y - .2) + .2 * math.sin(x * 1.7 + y)
    path = lambda x, y: .85 + .1 * math.sin(y * 2) - abs(x - 2.7 - .3 * math.sin(y * .7)) if y > 2 else -1
    sand = lambda x, y: max(yard(x, y), min(path(x, y), 9 - y))

    def meadow(x, y, d):
        spots = .25 * math.sin(x * 1.1 + y * .4) * math.sin(y * 1.3 - x * .3)
        return mix(mix('grass_deep', 'grass', .4), 'grass_light', min(1, max(0, .4 + spots + .2 * (int((x + 40) / 1.3) % 2))))
    floor = land((-17, -9, 17, 13), .42, [(sand, lambda x, y, d: mix('sand_wet', 'sand', smooth(0, .5, d))), (lambda x, y: 1, meadow)], lambda x, y: -.02)
    leaves = [ball((.05, .035, .01), (r.uniform(-7, 7), r.uniform(-3, 4), .0), ('flower', 'pink', 'yellow')[i % 3], 6, 4) for i in range(60)]
    return join(shade(floor, still, None, 1.0, .85, 18), *still, *leaves)


def sky():
    """The last hour of the sun."""
    wide, far, colors = 48, 17, ('#ffdfa4', '#ffc3a4', '#e6a3cf', '#8b98ea')
    rows, steps = (0, .8, 2, 3.5, 5, 7, 9, 12, 16, 22, 30), ((0, 4.5), (4.5, 9.5), (9.5, 19))

    def tone(z):
        i = sum(z > end for _, end in steps[:2])
        return mix(colors[i], colors[i + 1], smooth(*steps[i], z))
    points = [(x, far, z - 2) for z in rows for x in range(-wide, wide + 1, 8)]
    n = 2 * wide // 8 + 1
    wall = Shape(points, [(i, i + 1, i + n + 1, i + n) for i in range(len(points) - n) if (i + 1) % n], colors[0]).paint(lambda x, y, z: tone(z + 1))
    clouds = []
    for x, z, s, seed in ((-9, 7.2, 1.5, 1), (8.5, 8.6, 1.8, 2), (-2, 10.6, 1.2, 3), (15, 6.4, 1.2, 4), (-17, 9.6, 1.7, 5)):
        r = np.random.RandomState(seed)
        lumps = [ball((s * w, .3, s * w * .62), (x + s * k, far - .6, z + s * .2 * r.rand()), 'white', 14, 9) for k, w in ((-1.1, .55), (-.4, .85), (.45, .95), (1.2, .6))]
        clouds.append(join(*lumps).paint(lambda x, y, zz, z=z, s=s: mix('#ffc9b0', '#fff3dd', smooth(z - .4 * s, z + .7 * s, zz))))
    return join(wall, *clouds)


def confetti():
    r, out = np.random.RandomState(5), []
    for i in range(320):
        bit = Shape([(-.07, 0, -.05), (.07, 0, -.05), (.07, 0, .05), (-.07, 0, .05)], [(0, 1, 2, 3)], ('red', 'yellow', 'scarf', 'flower', 'white', 'grass')[i % 6])
        out.append(bit.turn(r.uniform(-60, 60), r.uniform(0, 180), r.uniform(-50, 50)).move(r.uniform(-4.5, 4.5), r.uniform(-1.5, 1.5), r.uniform(-1, 7)))
    return join(*out)


BODIES = dict(FeastGround=fairground, FeastSky=sky, FeastRiser=riser, FeastStrand=strand, FeastFishcake=lambda: shade(fishcake(.125, .45), ground=None, reach=.1), FeastConfetti=confetti)
for side, tint in (('Red', RED), ('Blue', BLUE)):
    BODIES[f'FeastTable{side}'] = lambda tint=tint: table(tint)
    for step, many in enumerate(PILES, 1):
        BODIES[f'FeastPile{side}{step}'] = lambda tint=tint, many=many: shade(tower_of_bowls(many, tint), reach=.2)
for name, food in FOODS:
    BODIES[f'Feast{name}'] = lambda food=food: shade(food(), reach=.15, rays=24)
FINER = dict(FeastGround=.6, FeastSky=1)


# ---- where everything stands

def body(name, mesh, material='Fair', **more):
    return {'Name': name, **more, 'MeshRenderer': {'Mesh': mesh, 'Materials': [material]}}


def stand(i, x, side):
    """A cat with its food before it, and its empty bowls beside it."""
    out = 1 if x > 0 else -1
    dishes = [body(f'Dish{k}', f'FeastPile{side}{k}', Active=False) for k in range(1, len(PILES) + 1)]
    foods = [body(f'Food{k + 1}', f'Feast{name}', Active=k == 0) for k, (name, _) in enumerate(FOODS)]
    foods[0]['Children'] = [{'Name': 'Strand', 'Active': False, 'Transform': {'Position': [0, .26, .05], 'Scale': [1, .26, 1]}, 'MeshRenderer': {'Mesh': 'FeastStrand', 'Materials': ['Fair']}}]
    return {**node(f'Stand{i}', (x, 0, 0)), 'EatingContestStageSet': {'dishes': [f'./Dishes/Dish{k}' for k in range(1, len(PILES) + 1)], 'foods': [f'./Foods/Food{k + 1}' for k in range(len(FOODS))], 'foodStepBase': 1200}, 'Children': [
        {**node('Cat', (0, HIGH, BEHIND)), 'Children': [{'Name': 'Eater', 'Like': 'BLTIN_Avatar', 'Transform': {'Scale': [BIG] * 3}}]},
        {**node('Dishes', (.72 * out, TOP, .12)), 'Children': dishes},
        {**node('Foods', (0, TOP, .20)), 'Children': foods}]}


def place():
    teams = []
    for k, side in enumerate(('Red', 'Blue')):
        stands = [stand(2 * k + i, x, side) for i, x in enumerate(SEATS)]
        fire = {'Name': 'BoostFire', 'Active': False, 'Children': [{**node(f'Fire{i}', (x, HIGH + .3, BEHIND + .35)), 'ParticleSystem': {
            'Sprites': ['FairAtlas/Flame'], 'Rate': 16, 'Lifetime': [.5, .9], 'Speed': [.9, 1.5], 'Size': [.35, .7], 'Angle': [-20, 20], 'Radius': .42, 'Spread': 14, 'IsFlat': True, 'Force': [0, 1.2, 0]}} for i, x in enumerate(SEATS)]}
        teams.append({**node(f'Team{k}', (-1.78 + 3.56 * k, 0, 0)), 'Children': [body('Table', f'FeastTable{side}'), *([fire] if k == 0 else [body('Riser', 'FeastRiser', Active=False, Transform={'Position': [0, -.95, 0]})]), *stands]})
    way = lambda i: f'./Team{i // 2}/Stand{i}'
    guests = [('Cook', 0, 2.35, .75, 'CatCream', 0, 1.2), ('Guest1', -3.2, 3.3, 0, 'CatSnow', 14, 1.15), ('Guest2', -4.3, 3.0, 0, 'CatBlue', 24, 1.1), ('Guest3', 3.3, 3.4, 0, 'CatCoal', -14, 1.15), ('Guest4', 4.4, 3.1, 0, 'CatCocoa', -26, 1.1)]
    crowd = [{'Name': name, 'Animator': {'Controller': 'CompanionMotion'}, 'Transform': {'Position': [x, z, y], 'Angles': [0, 180 - turn, 0], 'Scale': [size] * 3},
              'Children': [{'Name': 'Body', 'Transform': {'Angles': [0, 180, 0]}, 'SkinnedMeshRenderer': {'Mesh': mesh, 'Materials': ['Felt']}}]} for name, x, y, z, mesh, turn, size in guests]
    scene = {'Name': 'EatingContestRender', 'Transform': {'Position': [600, 0, 0]}, 'EatingContestRenderController': {
        'avatar': '.', 'stageSets': [way(i) for i in range(4)], 'Eye': './Eye', 'Teams': ['./Team0', './Team1'], 'Riser': './Team1/Riser', 'Fishcake': './Fishcake', 'Confetti': './Confetti', 'Guests': [f'./{g[0]}' for g in guests]},
        'EatingContestRenderAvatarController': {'avatars': [f'{way(i)}/Cat/Eater' for i in range(4)], 'Strands': [f'{way(i)}/Foods/Food1/Strand' for i in range(4)], 'AvatorBoostFire': './Team0/BoostFire'},
        'Children': [
            {'Name': 'Eye', 'Transform': {'Position': [0, 2.7, -7.9]}, 'Camera': {'Orthographic': False, 'FieldOfView': 30, 'NearPlane': 1, 'FarPlane': 60, 'Clearing': 'Color', 'Background': [.90, .66, .72, 1], 'Depth': 1}},
            body('Sky', 'FeastSky', 'StormAir'), body('Ground', 'FeastGround'), *teams, *crowd, body('Fishcake', 'FeastFishcake', Active=False), body('Confetti', 'FeastConfetti', Active=False)]}
    with open(os.path.join(TARGET, 'EatingContestRender.template'), 'w') as file:
        file.write(json.dumps([scene]).replace('{"Name": ', '\n{"Name": ').replace('[\n', '[', 1) + '\n')


def main(names):
    for name in names or [*BODIES, 'motions', 'place']:
        clear()
        if name in ('motions', 'place'):
            globals()[name]()
            continue
        kit.FINE = FINER.get(name, .75)
        one = build(BODIES[name](), name)
        for layer in list(one.data.uv_layers):
            one.data.uv_layers.remove(layer)
        export([one], os.path.join(TARGET, name + '.glb'))
        print(f'{name}: {sum(len(f.vertices) - 2 for f in one.data.polygons)} triangles', flush=True)


if __name__ == '__main__':
    main(sys.argv[sys.argv.index('--') + 1:] if '--' in sys.argv else [])
