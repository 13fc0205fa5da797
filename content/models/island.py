"""The island: `blender -b -P island.py` writes its ground, its sea, what stands on it and where into the game's content.
`-- ground` (or another name) writes that alone."""
import json
import os
import sys

from mathutils import geometry

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from designs import *  # noqa: E402,F403
from extras import extra  # noqa: E402
from layout import *  # noqa: E402,F403
from venues import OWN, VENUES  # noqa: E402
from park import *  # noqa: E402,F403
from post import *  # noqa: E402,F403
from scaffolds import HALF_BUILT, SITES, crew, foot_of  # noqa: E402
from workplaces import WORKPLACES, more_buildings, own, workplace  # noqa: E402

TARGET = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', 'bundles', 'island')

BODIES = dict(
    HouseOld=lambda: house('neglected'), HouseHalf=lambda: house('building'), House=house,
    FountainOld=lambda: fountain(True), Fountain=fountain, PierOld=lambda: pier(True), Pier=pier,
    FlowerBedOld=weedy_bed, FlowerBed=flower_bed, Tulips=tulips, Hydrangeas=hydrangeas, Lavender=lavender, FenceOld=broken_fence, Fence=fence,
    BoatOld=boat_wreck, Boat=boat, Lamp=lamp, Palm=palm, Bush=lambda: bush(1), BushYellow=lambda: bush(3, 'yellow'),
    Tree=leaf_tree, TreeLight=lambda: leaf_tree(4, 'leaf', 1.15), Rock=rock, PathStone=path_stone, Ripple=ripple, Stump=stump, Campfire=campfire,
    StageOld=lambda: stage(True), GrillOld=lambda: grill(True), SlideOld=lambda: park_slide(True), SwingOld=lambda: swing_frame(True), Swing=swing_frame, SwingSeat=swing_seat, SwingSeatPig=lambda: swing_seat('pink'),
    ParkGateOld=lambda: park_gate(True), ParkGate=park_gate, ParkGateDoor=gate_door, ParkCart=cart, Trough=feeder, PostOfficeOld=lambda: post_office('neglected'), PostOfficeHalf=lambda: post_office('building'),
    LetterBoxOld=lambda: letter_box(True), LetterBox=letter_box, MooringOld=lambda: mooring(True), Mooring=mooring, Letters=lost_letters,
    AirshipFrame=airship_frame, Blueprint=blueprint, BridgeOld=lambda: bridge(True), Bridge=bridge)
BODIES = {**dict(DESIGNS.values()), **FAIR_BODIES, **HALF_BUILT, **BODIES}


def still():
    """Everything that throws a shadow onto the ground, and the outlines of the buildings among it."""
    made = {}

    def get(name):
        if name not in made:
            made[name] = BODIES[name]()
        return made[name]
    sites = {tuple(place[:2]) for _, _, _, _, buildings in SECTIONS for place in buildings}
    rebuilt = lambda name: {'Slide': 'ParkSlide'}.get(name, name) if name in BODIES or name == 'Slide' else f'{name}Old'
    houses = [(rebuilt(t[0].removesuffix('Old')), *t[1:]) for _, old, _ in PLACES for t in old if not isinstance(t, str) and t[1:3] in sites] + [('HouseBlue', *HOME)]
    before = {t[1:3] for _, old, _ in PLACES for t in old if not isinstance(t, str)}
    # What comes where nothing stood has no shadow, since that would lie there too soon. Nor have beds, which come late.
    everything = SCENERY + houses + [t for _, _, new in PLACES for t in new if t[1:3] in before]
    place = lambda name, x, y, turn, size: get(name).copy().scale(size).turn(0, 0, turn).move(x, y, height(x, y))
    feet = []
    for name, x, y, turn, size in houses:
        low = [Vector(p[:2]) for p in place(name, x, y, turn, size).v if p[2] < height(x, y) + .4]
        feet.append([low[i] for i in geometry.convex_hull_2d(low)])
    return [place(*one) for one in everything if one[0] not in ('Ripple', 'Boat', 'FlowerBed', *BEDS)], feet


def light(name, box):
    """How much light reaches the ground, as a picture: soft shadows of the sun, and dark corners."""
    x0, y0, x1, y1 = box
    wide, high = 640, round(640 * (y1 - y0) / (x1 - x0))
    shapes, feet = still()
    solid = tree(join(*shapes))
    r = np.random.RandomState(1)
    suns = [(SUN + Vector(r.normal(0, .035, 3))).normalized() for _ in range(6)]
    sky = [Vector((math.cos(a) * c, math.sin(a) * c, math.sqrt(1 - c * c)))
           for a, c in ((2.4 * i, math.sqrt((i + .5) / 10) * .97) for i in range(10))]
    sun, dark = np.ones((high, wide)), np.zeros((high, wide))
    for j in range(high):
        for i in range(wide):
            x, y = x0 + (i + .5) / wide * (x1 - x0), y0 + (j + .5) / high * (y1 - y0)
            if wet(x, y) < -.5:
                continue
            at = Vector((x, y, height(x, y) + .02))
            sun[j, i] = sum(solid.ray_cast(at, d, 14)[0] is None for d in suns) / len(suns)
            for d in sky:
                far = solid.ray_cast(at, d, 1.1)[3]
                if far is not None:
                    dark[j, i] += (1 - far / 1.1) / len(sky)

    def soft(a, times):
        for _ in range(times):
            for axis in (0, 1):
                a = (np.roll(a, 1, axis) + 2 * a + np.roll(a, -1, axis)) / 4
        return a
    # Below a building it is as light as around it, since for a moment, and while a place is rebuilt, none stands there.
    bare = np.zeros((high, wide), bool)
    for foot in feet:
        near = lambda k, low, size, cells: np.clip([(f(p[k] for p in foot) - low) / size * cells for f in (min, max)], 0, cells).astype(int)
        for j in range(*near(1, y0, y1 - y0, high)):
            for i in range(*near(0, x0, x1 - x0, wide)):
                at = Vector((x0 + (i + .5) / wide * (x1 - x0), y0 + (j + .5) / high * (y1 - y0)))
                bare[j, i] |= all((b - a).cross(at - a) > -.02 for a, b in zip(foot, foot[1:] + foot[:1]))
    for light_ in (sun, dark):
        light_[bare] = light_[~bare].mean()
        for _ in range(600):
            light_[bare] = (sum(np.roll(light_, way, axis) for way in (-1, 1) for axis in (0, 1)) / 4)[bare]
    sun, dark = soft(sun, 2)[..., None], soft(dark, 3)[..., None]
    out = (1 - sun) * np.array(COOL) / np.array(WARM) + sun
    out *= 1 - np.clip(dark * 1.3, 0, 1) * (1 - np.array(SHADOW))
    pixels = np.ones((high, wide, 4), np.float32)
    pixels[..., :3] = out.clip(0, 1) ** (1 / 2.2)
    image = bpy.data.images.new('light', wide, high, alpha=False)
    image.colorspace_settings.name = 'Non-Color'
    image.pixels.foreach_set(pixels.ravel())
    image.filepath_raw, image.file_format = os.path.join(TARGET, f'{name}Light.png'), 'PNG'
    image.save()


def on_picture(x, y, z):
    x0, y0, x1, y1 = BOX if x < FAIR_BOX[0] else FAIR_BOX
    return (x - x0) / (x1 - x0), (y - y0) / (y1 - y0)


def write(name, shape, points=None):
    obj = build(shape, name)
    if points:
        mesh = obj.data
        at = [points(*v.co) for v in mesh.vertices]
        layer = mesh.uv_layers.new(name='Point')
        layer.data.foreach_set('uv', [c for loop in mesh.loops for c in at[loop.vertex_index]])
    export([obj], os.path.join(TARGET, name + '.glb'), bool(obj.data.uv_layers))
    print(f'{name}: {shape.triangles()} triangles', flush=True)


shore = lambda x, y, z: (-wet(x, y), 0)


def ground(box=BOX):
    return land(box, .42, LAYERS, height)


def sea(x0, y0, x1, y1):
    """Its points say how far the shore is."""
    far = lambda x, y, d: mix(mix('shallow', 'sea', smooth(.1, 1.5, -wet(x, y))), 'deep', smooth(1.2, 6, -wet(x, y)))
    return land((x0, y0, x1, y1), .5, [(lambda x, y: min(.4 - wet(x, y), 7 + wet(x, y)), far)], lambda x, y: .02)


def pool():
    """The water of the fountain; its points say how far the rim is."""
    rings = [np.column_stack([np.array(oval(0, 0, r, r, 24)), np.zeros(24)]) for r in (.97, .7, .4)]
    return loft(rings, mix('shallow', 'sea', .5), (False, True))


def yard(x0, y0, wide, deep, lift):
    """Dry grass around a neglected place: a piece of the ground in other colours, which fade into those below it."""
    def dry_at(x, y, x0, y0, wide, deep):
        d = math.hypot((x - x0) / wide, (y - y0) / deep) + .10 * math.sin(x * 2.3 + y) + .08 * math.sin(y * 3.1 - x)
        return smooth(1, .62, d) * smooth(.2, .7, grass(x, y)) * (.45 if path(x, y) > 0 else .82)
    much = lambda x, y, z=0: dry_at(x, y, x0, y0, wide, deep)
    below = [one[:4] for one in YARDS.values() if one[4] < lift]
    out = ground()
    near = [max(much(*out.v[i]) for i in f) > 0 for f in out.f]
    out.f, out.c = [f for f, k in zip(out.f, near) if k], [c for c, k in zip(out.c, near) if k]
    for f, c in zip(out.f, out.c):
        for k, i in enumerate(f):
            x, y, z = out.v[i]
            dry_here = max([much(x, y)] + [dry_at(x, y, *one) for one in below])
            c[k] = mix(c[k], mix('#b3ad6c', '#cbb07c', .5 + .5 * math.sin(x * 2.1 + 1) * math.cos(y * 2.7)), dry_here)
    used = sorted({i for f in out.f for i in f})
    new = {i: k for k, i in enumerate(used)}
    out.v, out.f = out.v[used] + (0, 0, lift), [tuple(new[i] for i in f) for f in out.f]
    return out


def tufts(x0=-13, y0=-4, x1=14, y1=36, many=300):
    """Blades and small flowers on the meadow, one body for all."""
    r, out = np.random.RandomState(8), []
    while len(out) < many:
        x, y = r.uniform(x0, x1), r.uniform(y0, y1)
        if grass(x, y) < .3 or path(x, y) > -.25 or any(math.hypot(x - a, y - b) < 1.9 for _, a, b in HOUSES):
            continue
        if len(out) % 4:
            one = join(*[tube([(k * .03, 0, 0), (k * .06, 0, .11), (k * .10, -.02, .16)], [.022, .016, .004], 'bush', 3, 2, tips=False)
                         .paint(lambda x, y, z: mix('bush', 'grass_light', smooth(0, .16, z))) for k in (-1, 0, 1)])
        else:
            spots = [(.19 * k * math.cos(2.4 * k + x), .16 * k * math.sin(2.4 * k + x)) for k in range(r.randint(2, 4))]
            one = join(*[little_flower(('flower', 'yellow', 'white')[len(out) % 12 // 4]).scale(1 - .07 * k).move(a, b) for k, (a, b) in enumerate(spots)])
        out.append(one.scale(1.2).turn(0, 0, r.uniform(-40, 40)).move(x, y, height(x, y)))
    return join(*out)


def node(name, x, y, turn=0, size=1):
    place = {'Position': [round(x, 3), round(max(height(x, y), -.06), 3), round(y, 3)]}
    if turn:
        place['Angles'] = [0, -turn, 0]
    if size != 1:
        place['Scale'] = [size] * 3
    moving = {'Children': MOVING[name]} if name in MOVING else {}
    return {'Name': name, 'Transform': place,
            'MeshRenderer': {'Mesh': name, 'Materials': [MATERIALS.get(name, 'Scenery')]}, **foot(name), **moving}


def foot(name):
    kind = name if name in FEET else name.removesuffix('Old')
    kind = next((one for one in ('House', 'Fountain') if kind.startswith(one)), KINDS.get(kind, kind))
    if kind not in FEET:
        return {}
    x, y, wide, deep = FEET[kind]
    return {'NavigationObstacle': {'Center': [x, .5, y], 'Size': [wide, 2, deep]}}


def taken():
    """Where somebody stands for long."""
    others = [place[:2] for _, _, _, place, _ in LIVES if not isinstance(place, str)] + [stop[:2] for _, _, _, stops, *_ in ROUNDS for stop in stops]
    return list(RESIDENTS.values()) + others + [one[:2] for _, _, seats, waits in FACILITIES.values() for one in [*seats, *waits]]


def passes(a, b, spot, room=.85):
    """Whether a straight walk from a to b leads over the spot. Whoever ends beside it goes around it there."""
    d, to = np.subtract(b, a), np.subtract(spot, a)
    t = float(to @ d) / float(d @ d)
    return 0 < t < 1 and np.hypot(*(to - t * d)) < room < min(np.hypot(*to), np.hypot(*np.subtract(spot, b)))


def ways(area, groups):
    """Each place knows those that are near, but for ways over somebody's feet. No place is left without a way."""
    places = [(group, *place) for group, places in groups.items() for place in places]
    links = {(i, j) for i, (_, *a) in enumerate(places) for j, (_, *b) in enumerate(places) if 0 < math.dist(a, b) < 3.9}

    def reached(links, start=0):
        seen, todo = {start}, [start]
        while todo:
            i = todo.pop()
            todo += [j for a, j in links if a == i and j not in seen]
            seen |= {j for a, j in links if a == i}
        return seen
    spots, all_ = taken(), reached(links)
    assert len(all_) == len(places), [places[i] for i in range(len(places)) if i not in all_]
    for i, j in sorted(links):
        if i < j and any(passes(places[i][1:], places[j][1:], spot) for spot in spots) and reached(links - {(i, j), (j, i)}) == all_:
            links -= {(i, j), (j, i)}
    near = lambda i: [f'../../{places[j][0]}/Way{j}' for j in range(len(places)) if (i, j) in links]
    point = lambda i, x, y: {'Name': f'Way{i}', 'Transform': {'Position': [x, round(max(height(x, y), .1), 3), y]},
                             'AStarAlgorithm.WayPoint': {'RelationList': near(i), 'TargetType': 'Normal', **({'IsTarget': False, 'IsSpawn': False} if (x, y) in SHORES else {})}}
    return {'Name': f'WayPointList{area}', 'AStarAlgorithm.AStarWayPointList': {}, 'Children': [
        {'Name': name, 'Children': [point(i, x, y) for i, (group, x, y) in enumerate(places) if group == name]} for name in groups]}


def entrance(area, way):
    """The place of a land where a bridge ends."""
    places = [(group, place) for group, places in WAYS_OF[area].items() for place in places]
    index = [place for _, place in places].index(way)
    return f'../../WayPointList{area}/{places[index][0]}/Way{index}'


def crossing(number, x, y, turn, near, far):
    """A bridge for those who walk: its floor, and where its ways end."""
    end = lambda way, area, place: {'IslandAreaId': area, 'BridgeEntrance': f'../../WayPointList{99 + number}/Bridge/Way{way}', 'IslandEntrance': entrance(area, place)}
    return {'Name': 'Crossing', 'Transform': node('', x, y, turn)['Transform'], 'MeshCollider': {'Mesh': 'Deck'},
            'BridgeController': {'BridgeId': number, 'WayPointAreaId': 99 + number, 'EntranceList': [end(0, *near), end(2, *far)]}}


def counter(number, x, y, turn, opens):
    """Over the bridge, where no tree hides it: how many steps there are until it is rebuilt."""
    with open(os.path.join(TARGET, '..', 'tables', 'BLTIN_Island000.table')) as table:
        step = next(row['id'] for row in json.load(table)['progresslist'] if row['objectname'] == opens)
    a = math.radians(turn)
    return {'Name': f'Counter{number}', 'Like': 'NextSectionCounter', 'Transform': {'Position': [round(x - 1.8 * math.sin(a), 3), 3.1, round(y + 1.8 * math.cos(a), 3)]}, 'NextSectionCounterController': {'CheckProgress': step}}


def way_over(x, y, turn):
    a = math.radians(turn)
    return {'Bridge': [(round(x - far * math.sin(a), 2), round(y + far * math.cos(a), 2)) for far in (.5, 3.3, 6.1)]}


def write_template(name, tree):
    text = json.dumps([tree]).replace('{"Name": ', '\n{"Name": ')
    with open(os.path.join(TARGET, f'{name}.template'), 'w') as file:
        file.write(text.replace('[\n', '[', 1) + '\n')


def scenery():
    """What comes and goes with the view. Nobody walks through it, whether it is there or not."""
    rows, feet = [], []
    for i, (name, x, y, turn, size) in enumerate(SCENERY):
        place = node(name, x, y, turn, size)['Transform']
        half = math.radians(-turn) / 2
        rows.append({'NameObject': name, 'NameTemplate': f'Scenery{name}', 'PathParent': 'Scenery', 'LayoutId': i, 'Priority': int(name not in TALL),
                     'Position': place['Position'], 'QuatRotaion': [0, round(math.sin(half), 5), 0, round(math.cos(half), 5)], 'Scale': [size] * 3})
        if foot(name):
            feet.append({'Name': name, 'Transform': place, **foot(name)})
    with open(os.path.join(TARGET, 'IslandScenery.IslandObjectLayoutData.json'), 'w') as file:
        file.write(json.dumps({'IslandObjectLayoutList': rows}).replace('{"NameObject"', '\n{"NameObject"') + '\n')
    for name in sorted({one[0] for one in SCENERY}):
        thin = {'IslandDitheringShaderObjectController': {}} if name in TALL else {}
        write_template(f'Scenery{name}', {'Name': name, 'MeshRenderer': {'Mesh': name, 'Materials': [MATERIALS.get(name, 'Scenery')]},
                                          'IslandObjectLayoutIdentifier': {}, **thin, **({'Children': MOVING[name]} if name in MOVING else {})})
    return {'Name': 'Scenery', 'Children': feet}


def spectators(x, y, turn):
    """Cats on the stumps there, each time others."""
    spot = lambda name, right, more={}: {'Name': name, 'Transform': {'Position': [right, .3, -.1 * abs(right)], 'Angles': [0, -9 * right, 0]}, **more}
    seats = [(i, i - 1) for i in range(3)]
    cats = [spot(f'Cat{i}', right, {'Like': 'CompanionFigure', 'Active': False, 'Children': [
        {'Name': 'Body', 'SkinnedMeshRenderer': {'Mesh': GUESTS[i % len(GUESTS)]}}]}) for i, right in seats]
    return {**node('Spectators', x, y, turn), 'IslandItem0000Controller': {'ExecutePosList': [
        {'Position': f'./Seat{i}', 'DummyAgent': f'./Cat{i}'} for i, _ in seats]}, 'Children': [spot(f'Seat{i}', right) for i, right in seats] + cats}


def look(x, y):
    """The camera goes on to there before the next thing changes."""
    return {'Name': 'Look', 'Transform': {'Position': [x, 0, y]}, 'IslandObjectCameraMoveController': {'mStartDelayTime': 0, 'mMoveTime': .8}}


def thing(name, *place):
    """What comes and goes. Houses rise from the ground."""
    if name == 'Look':
        return look(*place)
    if name == 'Spectators':
        cats = spectators(*place)
        cats.pop('MeshRenderer')
        return {**cats, 'IslandObjectController': {}}
    kind = {'mCreateAnimKind': 'BUILDING'} if 'House' in name else {}
    if name in ANIMATED:
        return {'Name': name, 'Like': name, 'Transform': node('', *place)['Transform']}
    return {**(node(name, *place) if place else here(name)), 'IslandObjectController': kind}


def here(name, **more):
    return {'Name': name, 'MeshRenderer': {'Mesh': name, 'Materials': [MATERIALS.get(name, 'Scenery')]}, **foot(name), **more}


def step(key, old, new):
    """A place with its two states. The old one shows until the game takes the step."""
    first = next((t for t in old + new if not isinstance(t, str)), None)
    x, y = AT.get(key) or first[1:3]
    high = 1.6 if (x, y) in [house[1:] for house in HOUSES] else .3
    group = lambda name, things: {'Name': name, 'Active': name == 'OnToOff',
                                  'Children': [thing(t) if isinstance(t, str) else thing(*t) for t in things]}
    edited = dict(zip(('EditType', 'CompletionListIndex'), EDITED[key])) if key in EDITED else None
    quests = [{'Name': 'Quest', f'IslandProgress{kind}' + 'Quest' * (kind != 'Drubbo'): {'SectionController': f'../../../Sections/{kind}{fight}'}}
              for kind, fight, _, leads, *_ in MONSTERS if leads == key]
    helped = {'IsUseMewkinGun': True, 'MewkinGun': {'Type': TROOPS[key], 'Template': 'HelpingTroop', 'PosStart': [-2.4, -high, -1.1], 'PosEnd': [2.6, -high, -1.1], 'Timer': 2.6, 'AnimationName': 'weapon_walk'}} if key in TROOPS else {}
    first_of = lambda things: next((t if isinstance(t, str) else t[0] for t in things), '')
    goes = GOES.get(first_of(old), 'CLEAN_BUILDING' if first_of(old).endswith('Old') else None)
    heard = {field: sound for field, sound in (('mCreateSoundKind', COMES.get(first_of(new))), ('mCleanSoundKind', goes)) if sound}
    return {'Name': key, 'IslandProgressController': {'IconOrigin': './Origin', 'ProgressOrigin': './Origin', **helped, **heard, **({'IsSkipCameraReturn': True} if key in STAYS else {}), **({'WaitTimePerObject': SLOWLY[key]} if key in SLOWLY else {})}, **({'IslandEditModeData': edited} if edited else {}), 'Children': quests + [
        {'Name': 'Origin', 'Transform': {'Position': [x, round(height(x, y) + high, 3), y]}},
        {'Name': 'ObjectControl', 'Children': [group('OnToOff', old), group('OffToOn', new)]}]}


def monster(kind, fight, comes, _, goes, x, y, turn, what, afraid=None, away=None):
    spot = lambda step, stands: {'ProgressObject': f'../../Places/{step}', 'IsCreate': stands, 'IsDispMapIcon': True, 'DicKey': 'Monster',
                                 'TemplateName': what, 'TemplateTransform': './Spot'}
    does = 'island_blacksmith_wait_talk' if kind == 'Boss' else 'island_normal_run_fire'
    at = lambda name, dx, dy, high, angles, **more: {'Name': name, 'Transform': {'Position': [round(x + dx, 3), round(height(x + dx, y + dy) + high, 3), round(y + dy, 3)], 'Angles': angles}, **more}
    return {'Name': f'{kind}{fight}', f'IslandSection{kind}{"Quest" * (kind != "Drubbo")}Controller': {
        'SectionId': dict(Repel=9900, Boss=9950, Drubbo=9980)[kind] + fight, **({'SectionProgressList': [f'../../Places/{step}' for step in THIEF_AFTER]} if kind == 'Drubbo' else {}), **({'RepelMasterID': fight, 'BattleCamera': './View'} if kind == 'Repel' else {}),
        **({'MewkinData': {'MewkinId': afraid, 'MewkinTransform': './Afraid', 'AnimationName': does, **({'EmotionName': 'Sweat'} if kind == 'Boss' else {})}} if afraid else {}),
        'SpotList': [spot(comes, True)] + ([spot(goes, False)] if goes else [])},
        'Children': [at('Spot', 0, 0, 0, [0, turn, 0])] + ([at('Afraid', *(away or ((-1.7, -1.0) if kind == 'Boss' else (1.4, -1.6))), 0, [0, 180, 0])] if afraid else [])
        + ([at('View', -.6, -7.5, 2.6, [12, 4, 0], VirtualCamera={'Enabled': False, 'Priority': 90, 'FieldOfView': 34})] if kind == 'Repel' else [])}


def facility(keyword):
    """Where its visitors sit or stand, from where they get there, and where they queue."""
    kind, way, seats, waits = FACILITIES[keyword]
    spot = lambda name, x, y, turn, high=0: {'Name': name, 'Transform': {
        'Position': [round(x, 3), round(height(x, y) + high, 3), round(y, 3)], 'Angles': [0, round(turn, 1), 0]}}
    places, children = [], []
    for i, (x, y, turn, high, back) in enumerate(seats):
        a = math.radians(turn)
        behind = back if isinstance(back, tuple) else (x - back * math.sin(a), y - back * math.cos(a))
        figure = {**spot(f'Guest{i}', x, y, turn, high), 'Like': 'CompanionFigure', 'Active': False, 'Children': [
            {'Name': 'Body', 'SkinnedMeshRenderer': {'Mesh': GUESTS[i % len(GUESTS)]}}]}
        children += [spot(f'Seat{i}', x, y, turn, high), spot(f'Before{i}', *behind, turn), figure]
        places.append({'ExecutePosition': f'./Seat{i}', 'TargetPosition': f'./Before{i}', 'DummyAgent': f'./Guest{i}'})
        if not high:                                             # nobody stands there for long
            children.pop()
            places[-1].pop('DummyAgent')
    children += [spot(f'Wait{i}', *place) for i, place in enumerate(waits)]
    more = {}
    if keyword in STANDS:
        owner, wares, out = STANDS[keyword]
        children += [spot('Owner', *owner, 0), spot('Out', *out, 0)] + [spot(f'Ware{i}', x, y, 0) for i, (x, y) in enumerate(wares)]
        more = {'SectionId': int(keyword[1:]), 'ActionbasePositions': ['./Owner'], 'EntranceObject': './Out',
                'PickPositions': [f'./Ware{i}' for i in range(len(wares))]}
    for field, at in SPOTS.get(keyword, {}).items():
        if isinstance(at, (str, int)):                           # something of the section, or a number
            more[field] = at
            continue
        several = isinstance(at, list)
        names = [f'{field}{i}' for i in range(len(at))] if several else [field]
        children += [spot(name, *one) for name, one in zip(names, at if several else [at])]
        more[field] = [{'TargetPosition': f'./{name}'} if field.startswith('mWait') else f'./{name}' for name in names] if several else f'./{field}'
    if keyword in ('S0007', 'S0009'):
        more['SectionController'] = '..'
    if keyword in VENUES:
        VENUES[keyword](places, children, more)
    area = AREAS.get(keyword, 0)
    groups = WAYS_OF[area]
    index = [place for places in groups.values() for place in places].index(way)
    group = next(name for name, places in groups.items() if way in places)
    return {'Name': 'Facility', kind: {
        'ExecutePosList': places, 'WaitPosList': [{'TargetPosition': f'./Wait{i}'} for i in range(len(waits))],
        'TargetWayPoint': f'../../../WayPointList{area}/{group}/Way{index}', **more}, 'Children': children}


def life(keyword, number, dirty, saved, spots):
    """Who waits there for help as soon as one gets there, and lives there as another cat once all is done; and everybody else."""
    order = [key for key, *_ in PLACES]
    last = [key for key in order if key.startswith(keyword)][-1]
    rows = [(f'NS_{number:04}' if number else None, dirty, 'Resident', 'island_normal_wait_trouble_d'), (last, saved, 'Resident', 'island_home'), (last, dirty, None, '')]
    steps = {}
    for step, cat, place, does in rows + [row[1:] for row in LIVES if row[0] == keyword]:
        if isinstance(place, tuple):
            spots.append(standing(f'Home{cat}{step or ""}', *place))
            place = spots[-1]['Name']
        steps.setdefault(step, {}).setdefault('MewkinData', {})[cat] = {'MewkinId': cat, **(
            {'MewkinTransform': f'./{place}', 'AnimationName': does} if place else {'IsCreate': False})}
    for step, cat, stops, *kind in [row[1:] for row in ROUNDS if row[0] == keyword]:
        spots.append(bot(cat, keyword, stops, *kind))
        steps.setdefault(step, {}).setdefault('BotMewkinDataList', []).append({'BotCreater': f'./{spots[-1]["Name"]}'})
    return [{**({'ProgressObject': f'../../Places/{step}'} if step else {}), **what, **({'MewkinData': list(what['MewkinData'].values())} if 'MewkinData' in what else {})}
            for step, what in sorted(steps.items(), key=lambda one: order.index(one[0]) if one[0] else -1)]


def standing(name, x, y, turn=0, high=0):
    return {'Name': name, 'Transform': {'Position': [round(x, 3), round(height(x, y) + high, 3), round(y, 3)], 'Angles': [0, turn, 0]}}


def bot(cat, keyword, stops, kind='MewkinBotBaseController', places={}):
    """A cat that goes from each of its stops to the next one. The places, or paths, are what its kind knows by name."""
    x, y, *_ = stops[0]
    root = standing(f'Bot{cat}', x, y)

    def spot(name, x, y, turn=0, high=0):
        made = standing(name, x, y, turn, high)
        made['Transform']['Position'] = [round(a - b, 3) for a, b in zip(made['Transform']['Position'], root['Transform']['Position'])]
        return made

    def stop(i, x, y, turn, does='', least=5, most=14, high=0, **more):
        return {**spot(f'Stop{i}', x, y, turn, high), 'MewkinBotTargetPos': {
            'WaitSecond': [least, most], 'ActionRate': 100 if does else 0, 'WaitAnimation': does, 'NextTarget': [f'../Stop{(i + 1) % len(stops)}'], **more}}
    return {**root, 'MewkinBotCreater': {'CreateMewkinId': cat, 'AreaGroupId': AREAS.get(keyword, 0), 'MewkinBotBaseController': '.'},
            kind: {'MovePosList': ['./Stop0'], **{name: at if isinstance(at, str) else f'./{name}' for name, at in places.items()}},
            'Children': [stop(i, *[v for v in one if not isinstance(v, dict)], **next((v for v in one if isinstance(v, dict)), {})) for i, one in enumerate(stops)]
            + [spot(name, *at) for name, at in places.items() if not isinstance(at, str)]}


def sign(name='..'):
    """Somebody is missing here."""
    return {'Name': 'Hint', 'Active': False, 'Transform': {'Position': [0, 1.1, 0]}, 'BoxCollider': {'Size': [1, 1, .3]}, 'IslandItemColliderData': {'mAttr': 'MEWKIN_HINT', 'mParent': name},
            'IslandBillBoard': {'mIconObject': './Icon', 'mScaleBase': 1}, 'Children': [{'Name': 'Icon', 'SpriteRenderer': {'Sprite': 'IslandArt/Hint', 'SortingOrder': 4, 'HasSize': True, 'Size': [.72, .81]}}]}


def home_of(cat, step, stops, walks=True):
    """Where a companion lives that the player has won. One that doesn't walk stays at its first stop."""
    made = bot(cat, step[:5], stops, 'ResidentMewkinBotBaseController')
    made.pop('MewkinBotCreater')
    made['ResidentMewkinBotBaseController']['ActType'] = 'Spectial' if walks else 'WaitLoop'
    stays = {} if walks else {'IsUseNavMesh': False, 'MewkinPosObject': './Stop0'}
    return {**made, 'ResidentMewkinBotCreator': {**stays, 'CreateMewkinId': cat, 'AreaGroupId': AREAS.get(step[:5], 0), 'ResidentMewkinBotBaseController': '.', 'HintIcon': './Hint',
            'HintDispProgressKey': step, 'HintObjectDispProgressKey': step, 'FlavorTextWordingKey': f'CHARACTER_MEWKIN_HINT_{cat:03}'}, 'Children': made['Children'] + [sign()]}


def carpenters(*places):
    """Who works there until it is done, none in step with another."""
    return [{'Like': 'Carpenter', 'Name': f'Carpenter{i}', 'Transform': {'Position': [x, *(high or [0]), y], 'Angles': [0, turn, 0]}, 'Animator': {'Speed': 1 - .13 * i},
             'Children': [{'Name': 'Body', 'SkinnedMeshRenderer': {'Mesh': fur}}]} for i, (x, y, turn, fur, *high) in enumerate(places)]


def staff(keyword, life_, saved, workers):
    """They live where they work, as soon as there is work."""
    work = lambda who: {'MewkinId': saved if who == 'host' else who, 'MewkinTransform': f'./Facility/Home{who}', 'AnimationName': 'island_home'}
    done = life_[-1]['MewkinData']
    life_[-1]['MewkinData'] = [work(who) for who in workers] + [who for who in done if 'host' not in workers or who['MewkinId'] != saved]
    return life_


def section(keyword, number, dirty, saved, buildings):
    infos = [{'BuildingOrigin': f'./Building{i}', 'UnderConstructionTemplateKey': site,
              **({'CompletionObjectTemplateKeys': [ONLY[keyword, i]]} if (keyword, i) in ONLY else {})} for i, (*_, site) in enumerate(buildings)]
    spots = [{'Name': f'Building{i}', 'Transform': node('', *place)['Transform']} for i, (*place, _) in enumerate(buildings)]
    x, y = RESIDENTS[keyword]
    spots.append({'Name': 'Resident', 'Transform': {'Position': [x, round(height(x, y), 3), y], 'Angles': [0, round(180 - 3 * (x if x < FAIR_BOX[0] else x - MIDDLE[0]), 1), 0]}})
    synced = [{'groupId': 10 * number + i, 'SynchroObjectList': [{'mewkinId': cat} for cat in cats]} for i, cats in enumerate(IN_STEP.get(keyword, []))]
    visited = {**({'AnimatorSynchroGroupList': synced} if synced else {}), 'SectionProgressList': life(keyword, number, dirty, saved, spots)}
    if keyword in FACILITIES:
        spots.append(facility(keyword))
        visited['FacilityController'] = './Facility'
    if keyword in WORKPLACES:
        (made, workers), (others, places) = workplace(keyword), more_buildings(keyword)
        infos += others
        spots += [made, *places]
        visited.update(FacilityController='./Facility', SectionProgressList=staff(keyword, visited['SectionProgressList'], saved, workers))
    kind, fields, things = (f'IslandSection{keyword[1:]}Controller', *OWN[keyword]) if keyword in OWN else extra(keyword) or own(keyword)
    return {'Name': keyword, kind: {
        'SectionId': number, 'AreaId': AREAS.get(keyword, 0), 'MissionKeyword': keyword, 'DirtyMewkinIcon': dirty, 'MewkinIcon': saved, 'BuildingInfoList': infos, **visited, **fields},
        'Children': spots + things}


def template():
    """Where everything stands."""
    write_template('IslandGround', {'Name': 'IslandGround', 'NavigationGround': {'Lowest': .03}, 'IslandDynamicLoader': {'IslandObjectLayoutData': 'IslandScenery', 'MapExclusionSize': .8}, 'Children': [
        here('Ground', MeshCollider={'Mesh': 'Ground'}, IslandItemColliderData={'mAttr': 'GROUND'}), here('Sea'), here('Tufts', GraphicOption={}),
        here('FairGround', MeshCollider={'Mesh': 'FairGround'}, IslandItemColliderData={'mAttr': 'GROUND'}), here('FairSea'), here('FairTufts', GraphicOption={}),
        scenery(),
        {'Name': 'Places', 'Children': [step(*place) for place in PLACES]},
        {'Name': 'Sections', 'Children': [section(*one) for one in SECTIONS] + [monster(*one) for one in MONSTERS]},
        {**step('MyGarden', *GARDEN), 'Name': 'MyGarden'},
        {'Name': 'Homes', 'Children': [home_of(*one) for one in HOMES_OF]},
        {'Name': 'MyHome', 'Transform': node('', *HOME)['Transform'],
         'MirelBuildingController': {'SectionId': 30000, 'ObjectBasePos': '.', 'IconOrigin': './Origin', 'ProgressOrigin': './Origin'},
         'IslandEditModeData': {'EditAreaType': 'MIREL', 'EditType': 'HOUSE_SMALL'}, 'Children': [{'Name': 'Origin', 'Transform': {'Position': [0, 2.2, 0]}}]},
        {'Name': 'MyLawn', 'Transform': node('', *LAWN)['Transform'],
         'MirelBuildingController': {'SectionId': 30003, 'ObjectBasePos': '.', 'IconOrigin': './Origin', 'ProgressOrigin': './Origin'},
         'IslandEditModeData': {'EditAreaType': 'MIREL', 'EditType': 'NATURE'}, 'Children': [{'Name': 'Origin', 'Transform': {'Position': [0, 1.2, 0]}}]},
        *[{'Name': f'Area{number:04d}', 'Children': [crossing(number, *bridge), {'Name': 'Region', 'Transform': {'Position': middle}, 'IslandCameraMoveRangeCalculator': {'Size': size}}]}
          for number, bridge, middle, size, _ in BRIDGES],
        *[counter(number, *bridge[:3], opens) for number, bridge, *_, opens in BRIDGES],
        *[ways(area, groups) for area, groups in WAYS_OF.items()],
        *[ways(99 + number, way_over(*bridge[:3])) for number, bridge, *_ in BRIDGES]]})
    building = lambda name, **more: {**here(name), 'IslandObjectController': {'mCreateAnimKind': 'BUILDING'}, **more}
    moving = lambda name: {'Children': MOVING[name]} if name in MOVING else {}
    with open(os.path.join(TARGET, '..', 'tables', 'BLTIN_IslandSelectBuildingData.table')) as table:
        designs = [(row['templatekey'], DESIGNS[row['id']][0]) for row in json.load(table)['data'].values()]
    for key, body in [*designs, ('BuildingSite', 'HouseHalf'), ('PostOfficeSite', 'PostOfficeHalf'), ('AirShipSite', 'AirshipFrame')]:
        write_template(key, building(body, **(dict(Children=carpenters(*CARPENTERS[key])) if key in CARPENTERS else moving(body))))
    for site, body in zip(SITES, HALF_BUILT):
        write_template(site, building(body, NavigationObstacle=foot_of(site), Children=carpenters(*crew(site))))
    stones = [{'Name': 'PathStone', 'Transform': {'Position': [round(1.1 * math.cos(a), 3), .05, round(1.1 * math.sin(a), 3)],
                                                  'Angles': [0, round(37 * a), 0], 'Scale': [.8] * 3},
               'MeshRenderer': {'Mesh': 'PathStone', 'Materials': ['Scenery']}} for a in (i * math.tau / 7 for i in range(7))]
    write_template('OldCart', {**here('ParkCart'), 'Name': 'OldCart', 'IslandObjectController': {}})
    write_template('AirShipPlan', {'Name': 'AirShipPlan', 'IslandObjectController': {}, 'Animator': {'Controller': 'AirShipPlanMotion'}, 'Children': [here('Blueprint')]})
    write_template('FountainSite', {'Name': 'FountainSite', 'IslandObjectController': {}, 'Children': stones + carpenters(*CARPENTERS['FountainSite'])})


if __name__ == '__main__':
    os.makedirs(TARGET, exist_ok=True)
    wanted = sys.argv[sys.argv.index('--') + 1:] if '--' in sys.argv else []
    for name, make in {**BODIES, 'Tufts': tufts, 'FairTufts': lambda: tufts(24, 1, 65, 33, 330)}.items():
        if not wanted or name in wanted:
            clear()
            write(name, make())
    for name, make, points in [('Ground', ground, on_picture), ('Sea', lambda: sea(-24, -16, 24, 50), shore), ('FairGround', lambda: ground(FAIR_BOX), on_picture),
                               ('FairSea', lambda: sea(24, -16, 80, 50), shore),
                               ('Pool', pool, lambda x, y, z: (.97 - math.hypot(x, y) + .1, 0)), ('Deck', deck, None)] + [
            (f'{name}Yard', lambda a=area: yard(*a), on_picture) for name, area in YARDS.items()]:
        if not wanted or name in wanted or name.endswith('Yard') and 'Yards' in wanted:
            clear()
            write(name, make(), points)
    for name, box in dict(Island=BOX, Fair=FAIR_BOX).items():
        if not wanted or 'light' in wanted or f'{name}Light' in wanted:
            clear()
            light(name, box)
    if not wanted or 'template' in wanted:
        template()
