"""What some sections have besides their houses: the fields of their controllers, and the places that these need."""
from layout import *  # noqa: F401,F403


def spot(name, x, y, turn=0, high=0):
    return {'Name': name, 'Transform': {'Position': [round(x, 3), round(height(x, y) + high, 3), round(y, 3)], 'Angles': [0, round(turn, 1), 0]}}


def eye(name, at, to=None, view=26, priority=0):
    """A camera at x, y and its height, which looks there."""
    x, y, z = at
    angles = [0, 0, 0]
    if to:
        a, b, c = (q - p for p, q in zip(at, to))
        angles = [round(math.degrees(math.atan2(-c, math.hypot(a, b))), 2), round(math.degrees(math.atan2(a, b)), 2), 0]
    return {'Name': name, 'Transform': {'Position': [x, z, y], 'Angles': angles}, 'ShowCamera': {'Priority': priority, 'FieldOfView': view}}


def period(first, last):
    return [{'StartProgress': f'../../Places/{first}', 'EndProgress': f'../../Places/{last}'}]


def post():
    """The plan of the airship, and the airship that is away with the first letters."""
    things = [{'ObjectType': 'Blueprint', 'ParentObject': '.', 'UniqueObjectName': 'AirShipPlan', 'UniqueObjectTransform': './Plan',
               'PerformanceVirtualCamera': './SeesPlan', 'CreateAnimKind': 'NORMAL', 'CreateSoundKind': 'BUILDING_PUT_GENERAL', 'DelayTimeOut': 1.2,
               'ExistProgressList': period('S0007_06', 'S0007_07')},
              {'ObjectType': 'AirShip', 'ExistProgressList': period('S0007_09', 'S0007_09')}]
    places = [spot('Plan', -8.5, 4.6, 8), eye('SeesPlan', (-6.6, -4.6, 6.0), (-8.6, 5.2, 1.0), 24),
              eye('Leaving', (-7.6, -7.5, 5.6)), eye('Coming', (-6.2, -8.5, 5.2))]
    return {'CameraDeparture': './Leaving', 'CameraArrival': './Coming', 'UniqueSectionObjectInfoList': things}, places


# ---- the park

GATE, SLIDE_AT, SWING_AT, CIRCLE = (1.2, 29.3), (3.3, 33.0), (-1.5, 32.2), (6.9, 31.4)


def park():
    """What visitors ride, and the pigs: behind a cart at first, small ones then, and at last everywhere."""
    things = [{'ObjectType': 'Swing', 'ParentObject': '../../Places/S0009_05/ObjectControl/OffToOn', 'UniqueObjectName': 'Swing'},
              {'ObjectType': 'Gate', 'ParentObject': '../../Places/S0009_07/ObjectControl/OffToOn', 'UniqueObjectName': 'ParkGate'}]
    places, pigs = [], []

    def pig(kind, what, first, last, x, y, turn, state='NONE', to=None, **more):
        name = f'Pig{len(pigs)}'
        places.append(spot(name, x, y, turn))
        if to:
            places.append(spot(f'{name}To', *to))
            more['AfterFreedPos'] = f'./{name}To'
        pigs.append({'ObjectType': kind, 'State': state, 'ParentObject': '.', 'UniqueObjectName': what, 'UniqueObjectTransform': f'./{name}', 'CreateAnimKind': 'NORMAL',
                     'ExistProgressList': [{'StartProgress': f'../../Places/{first}', **({'EndProgress': f'../../Places/{last}'} if last else {})}] if first else
                     [{'EndProgress': f'../../Places/{last}'}], **more})
    sees = dict(PerformanceVirtualCamera='./SeesPigs', DelayTimeOut=1.2)
    homes = [(.3, 31.2, 165), (1.9, 31.6, 195)]
    pig('Snoutle1', 'Snoutle', 'S0009_01', 'S0009_04', 5.3, 32.7, 175, to=homes[0], WaitSeconds=.5, **sees)
    pig('Snoutle2', 'Snoutle', 'S0009_02', 'S0009_04', 6.4, 32.9, 190, to=homes[1], WaitSeconds=1.1, **sees)
    pig('Car', 'OldCart', None, 'S0009_03', 5.9, 31.7, 8, CleanAnimKind='NORMAL', CleanSoundKind='CLEAN_WOOD', **{**sees, 'DelayTimeOut': .3})
    for home in homes:
        pig('Snoutle_Omutsu', 'SnoutleSmall', 'S0009_05', 'S0009_05', *home)
        pig('Snoutle_Cloth', 'SnoutleDressed', 'S0009_06', 'S0009_07', *home)
    for what, state, *home in [('SnoutleDressed', 'SWING', -1, 31.4, 180), ('Snoutle', 'SLIDE1', 5.1, 33.6, 180), ('SnoutleDressed', 'RUN1', 7, 30.6, 90), ('Snoutle', 'RUN2', 6, 31.4, 0),
                               ('Snoutle', 'EATING1', .5, 33.95, 180), ('SnoutleSmall', 'SLEEP', -3.3, 30.3, 150)]:
        pig('Snoutle_After_SectionOpen', what, 'S0009_08', None, *home, state=state)
    x, y = CIRCLE
    runner = lambda name, a, far=.95: {'Name': name, 'Transform': {'Position': [round(far * math.sin(math.radians(a)), 3), 0, round(far * math.cos(math.radians(a)), 3)], 'Angles': [0, a - 90, 0]}}
    places += [{**spot('RoundRun', x, y), 'Children': [runner('Host', 0), runner('Pig1', 70), runner('Pig2', 125)]},
               eye('SeesPigs', (4.6, 21.0, 7.2), (4.6, 31.8, .5), 24), spot('SlideSet', 5.15, 34.2), spot('SlideEntrance', 4.28, 34.55),
               *[spot(f'SlideBack{i}', *at) for i, at in enumerate([(4.5, 30.4), (5.3, 31.2), (5.25, 33.2)])]]
    return {'UniqueObjectList': things, 'UniqueProgressList': pigs, 'mSnoutleFreeProgress': '../../Places/S0009_04', 'mSnoutleSlideSetPos': './SlideSet',
            'mSnoutleSlideEntrance': './SlideEntrance', 'mSnoutleSlideWayPointList': [f'./SlideBack{i}' for i in range(3)],
            'RunSnoutle1Transform': './RoundRun/Pig1', 'RunSnoutle2Transform': './RoundRun/Pig2'}, places


EXTRAS = dict(S0002=lambda: ({'BirdViewTutorialPos': [0, 0, 3]}, []), S0007=post, S0009=park, **{key: lambda: ({}, []) for key in ('S0001', 'S0004', 'S0005', 'S0008', 'S0012', 'S0014', 'S0016', 'S0018', 'S0019', 'S0020', 'S0021', 'S0022', 'S0023', 'S0024', 'S0025')})


def extra(keyword):
    """The class of the section with its fields, and what they are about; none for others."""
    return (f'IslandSection{keyword[1:]}Controller', *EXTRAS[keyword]()) if keyword in EXTRAS else None
