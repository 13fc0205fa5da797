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


EXTRAS = dict(S0002=lambda: ({'BirdViewTutorialPos': [0, 0, 3]}, []), S0007=post, S0014=lambda: ({}, []), S0017=lambda: ({}, []))


def extra(keyword):
    """The class of the section with its fields, and what they are about; none for others."""
    return (f'IslandSection{keyword[1:]}Controller', *EXTRAS[keyword]()) if keyword in EXTRAS else None
