"""What some of the places for visitors have that others don't: the fire, the dance stage with its band, and the grill. Each
changes the places, the objects and the fields of its facility; `OWN` says what its section has besides."""
from layout import *  # noqa: F401,F403
from workplaces import WORKPLACES, foot_, thing_


def spot(name, x, y, turn=0, high=0.0, **more):
    return {'Name': name, 'Transform': {'Position': [round(x, 3), round(height(x, y) + high, 3), round(y, 3)], 'Angles': [0, round(turn, 1), 0]}, **more}


# ---- the fire

FIRE_EYE = {'Name': 'FireEye', 'Transform': {'Position': [FIRE[0] + .4, 3.6, FIRE[1] - 6.2], 'Angles': [26, -4, 0]}, 'ShowCamera': {'Priority': 0, 'FieldOfView': 30}}


# ---- the dance stage: seen from its middle, to the right and to the back

STAGE = next((x, y, turn, size) for name, x, y, turn, size in (t for _, old, _ in PLACES for t in old if not isinstance(t, str)) if name == 'StageOld')
FLOOR = next(t[1:3] for _, _, new in PLACES for t in new if t[0] == 'DanceFloor')
FRONT = 180 - STAGE[2]                                 # where one looks from there


def on_stage(right, back, at=STAGE):
    a = math.radians(STAGE[2])
    return at[0] + right * math.cos(a) - back * math.sin(a), at[1] + right * math.sin(a) + back * math.cos(a)


BAND = [(11, 0, -1.15, 0, 'island_dancer_wait'), (12, -1.12, -.2, -16, 'inst_horn_wait'), (13, -.78, .66, -8, 'inst_jembe_wait'), (16, .02, 1.02, 0, 'inst_doublebass_wait'),
        (14, .82, .62, 8, 'inst_ukulele_wait'), (15, 1.15, -.25, 16, 'inst_maracas_wait')]
LIVES += [('S0003', 'S0003_08', cat, (*on_stage(right, back), FRONT + turn, .26 * STAGE[3]), does) for cat, right, back, turn, does in BAND]
HOMES_OF.append((7004, 'S0003_08', [(*on_stage(1.4, -1.05), FRONT + 18, dict(high=.26 * STAGE[3]))], False))   # may join them


# ---- the smith's helper has the toys

LIVES += [('S0004', 'S0004_11', 19, (9.6, 3.2, 200), 'island_home')]


def dance_floor(places, children, more):
    """Two pairs. Who comes steps onto it from the side where nobody dances."""
    edges = [(-2.0, 0), (.2, 1.9), (-.2, -1.9), (2.0, 0)]
    listens = lambda i, group: {'Name': f'Sync{group}', 'AnimatorSynchroGroupSetter': {'groupId': group, 'receiverId': i, 'animator': '..', 'forceSynchro': False}}
    for i, place in enumerate(places):
        figure = next(one for one in children if one['Name'] == f'Guest{i}')
        x, _, y = figure['Transform']['Position']
        edge = on_stage(*edges[i], FLOOR)
        figure['FacilityTargetPos'] = {'Points': [[round(edge[0], 2), round(height(*edge), 2), round(edge[1], 2)], [x, round(height(x, y), 2), y]], 'WaitAnimationSetting': 'UniqueAction'}
        figure['SakuraController'] = {'WaitAnimation': 'island_normal_dance'}
        figure['Children'].append(listens(i, 3101 if i > 1 else 3102))  # when the dancer bows
    more['PairList'] = [{'elementNums': [0, 1]}, {'elementNums': [2, 3]}]
    seats = [t for key, _, new in PLACES for t in new if key == 'S0003_07' and t[0] == 'Stump']
    children.append({'Name': 'Crowd', 'Active': False, 'Children': [
        {**spot(f'Listener{i}', x, y, math.degrees(math.atan2(STAGE[0] - x, STAGE[1] - y)), .3), 'Like': 'CompanionFigure', 'SakuraController': {'WaitAnimation': 'island_tourist_clap_loop'},
         'Children': [{'Name': 'Body', 'SkinnedMeshRenderer': {'Mesh': ('FarCream', 'FarCoal', 'FarSnow')[i % 3]}}, *[listens(i, group) for group in (3001, 3002, 3011 + i, 3016 - i)]]} for i, (_, x, y, *_) in enumerate(seats)]})
    more['MewkinDummyObject'] = './Crowd'


# ---- the fire: three more have come in a row, and wait for a seat

def fire_row(places, children, more):
    row = [(-4.15, -3.25, 'FarRose'), (-4.95, -3.07, 'FarCoal'), (-5.75, -2.9, 'FarCalico')]
    children.append({'Name': 'Others', 'Active': False, 'Children': [{'Name': 'MewkinWalkLine', 'Children': [
        {**spot(f'Next{i}', x, y, 102), 'Like': 'CompanionFigure', 'SakuraController': {'WaitAnimation': does}, 'NavigationObstacle': {'Center': [0, .5, 0], 'Size': [.4, 2, .4]},
         'Children': [{'Name': 'Body', 'SkinnedMeshRenderer': {'Mesh': fur}}]} for i, ((x, y, fur), does) in enumerate(zip(row, ('pawmo_04_163_sniffing', 'idle01', 'island_tourist_clap_loop')))]}]})
    more['MewkinDummyObject'] = './Others'


# ---- the grill: a spit before each seat, whose handle lies in the right paw

SPITS = 3


def grill_seats(places, children, more):
    routes, spits = [], []
    children[:] = [one for one in children if not one['Name'].startswith('Guest')]
    for i, place in enumerate(places):
        seat = next(one for one in children if one['Name'] == f'Seat{i}')
        (x, _, y), turn = seat['Transform']['Position'], seat['Transform']['Angles'][1]
        a = math.radians(turn)
        ahead = lambda far, right: (x + far * math.sin(a) + right * math.cos(a), y + far * math.cos(a) - right * math.sin(a))
        route = [ahead(1.1, -.8), ahead(.1, -.75)]
        children += [spot(f'Way{i}_{k}', *point, turn) for k, point in enumerate(route)]
        routes.append({'Route': [f'./Way{i}_{k}' for k in range(len(route))]})
        place['TargetPosition'] = f'./Way{i}_0'
        place.pop('DummyAgent', None)                   # whoever sits there cooks
        spits.append(spot(f'Spit{i}', *ahead(.93, .125), turn, Like='IslandSpit'))
    children.append({'Name': 'Spits', 'Active': False, 'Children': spits})
    children.append(spot('Exit', 7.0, 21.5))
    more.update(SectionController='..', ToChairRoutes=routes, MewkinDummyObject='./Spits', EntranceObject='./Exit', SmallMeatIdleAnimationName='idle')


def keeps_time(i, group, motion):
    return {'groupId': group, 'SynchroObjectList': [{'parentObject': './Facility/Spits', 'objectName': f'Spit{i}', 'forceSync': False, 'synchroType': 'Children', 'synchroAnimStateName': motion}]}


# ---- on the third land: each as seen from the middle of its plot

def reading(p):
    """Two thirds of its seats are always taken."""
    seats = [(-.9, -1.35, 175, .3), (.95, -1.35, 185, .3), (1.85, -1.25, 190, .3), (2.75, -1.35, 200, .3), (-1.75, -2.35, 170, .3), (3.6, -1.75, 205, .3)]
    out = p.seats(seats, 'island_read', front=.7)
    for child in p.children:
        if child['Name'].startswith('Guest'):
            child['FacilityTargetPos'].update(WaitAnimationSetting='SetAnimation', TargetWaitAnimation='island_read', WaitSecond=[18, 40])
            child['MewkinAnimationEvent'] = {}
            child['Children'][0]['Children'] = [{'Name': 'Book', 'SkinnedMeshRenderer': {'Mesh': 'WearHand0063', 'Materials': ['Felt']}}]
    stools = [{**thing_(f'Stool{i}', 'Stump'), 'Transform': {'Position': p.place(x, y), 'Angles': [0, 50 * i, 0]}, **foot_(.4)} for i, (x, y, *_) in enumerate(seats)]
    return 'Facility0001Controller', {**out, **p.queue((-.4, -2.45, 0), (.4, -2.5, 280), (1.2, -2.5, 280)), **p.opened(*stools)}, {'host': (0, -1.0, 180)}


def star_gazing(p):
    """One has booklets at the counter, the other asks who comes, and between them stands the shelf."""
    shelf = {**thing_('Shelf', 'BookletShelf'), 'Transform': {'Position': p.place(0, -.82)}, **foot_(.7)}
    return 'Facility0005Controller', {
        **p.stands((-1.0, -2.1, 0), (1.0, -2.1, 0), (0, -1.75, 0)), **p.queue((1.9, -2.55, 0), (2.75, -2.55, 280), (3.6, -2.5, 280)), **p.opened(shelf),
        'SectionId': 5, 'ActionbasePositions': p.points('Counter', (-1.0, -1.15, 180), (1.0, -1.15, 180)), 'PickPositions': p.points('Pick', (-.45, -1.2), (0, -.8))}, {
        21: (-1.0, -1.15, 180), 22: (1.0, -1.15, 180), 'host': (-2.4, -.9, 165)}


WORKPLACES.update(S0001=reading, S0005=star_gazing)
VENUES = dict(S0000=fire_row, S0003=dance_floor, S0006=grill_seats)
# The fields and the objects of sections with a class of their own
OWN = dict(
    S0000=({'UniqueObjectList': [{
        'ObjectType': 'Fire', 'ParentObject': '.', 'UniqueObjectName': 'IslandFire', 'UniqueObjectTransform': './FirePlace', 'CreateAnimKind': 'NORMAL', 'CreateSoundKind': 'BUILDING_SET_FIRE',
        'PerformanceVirtualCamera': './FireEye', 'DelayTimeOut': 1.5, 'ExistProgressList': [{'StartProgress': '../../Places/S0000_17'}]}]}, [spot('FirePlace', *FIRE), FIRE_EYE]),
    S0003=({'Music': './Music'}, [spot('Music', *STAGE[:2], high=1, SoundSource={'Clip': 'DanceBand', 'Loops': True, 'PlaysOnEnable': False, 'Flat': True, 'Volume': .55}, IslandSound={})]),
    S0006=({'SmallMeatIdleAnimationName': 'idle',
            'UniqueSectionObjectInfoList': [{'ObjectType': 'SmallMeat', 'ParentObject': './Facility/Spits', 'UniqueObjectName': f'Spit{i}'} for i in range(SPITS)],
            'AnimatorSynchroGroupList': [keeps_time(i, 6002 + 2 * i + k, motion) for i in range(SPITS) for k, motion in enumerate(('success', 'failure'))]}, []))
