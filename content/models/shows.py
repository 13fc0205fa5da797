"""The celebrations of the island: `blender -b -P shows.py` writes their scenes and the clips that lead them."""
import json
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from island import *  # noqa: E402,F403
from ships import *  # noqa: E402,F403

COLORS = ([1, .66, .16, 1], [1, .30, .42, 1], [.28, .72, 1, 1], [.5, 1, .3, 1], [.85, .42, 1, 1])
OVER_LIFE = {'SizeOverLife': [[[0, .3, 8, 8], [.12, 1, 0, 0], [1, .25, -1, 0]]],
             'OpacityOverLife': [[[0, 1, 0, 0], [.55, 1, 0, 0], [1, 0, -3, 0]]]}


# ---- clips

def curve_of(points, rests=False):
    """Through (time, value): smooth, and at rest at both ends or at each of them."""
    keys = []
    for i, (t, v) in enumerate(points):
        if rests or i in (0, len(points) - 1):
            slope = 0
        else:
            (a, b), (c, d) = points[i - 1], points[i + 1]
            slope = (d - b) / (c - a)
        keys.append([t, v, round(slope, 4), round(slope, 4)])
    return [keys]


def track(path, field, points, component=None, rests=False):
    """Points: {time: value or list of values}. One that rests stays between two equal ones."""
    values = [v if isinstance(v, (list, tuple)) else [v] for v in points.values()]
    return {'Path': path, **({'Component': component} if component else {}), 'Field': field,
            'Curves': [curve_of(list(zip(points, line)), rests) for line in zip(*values)]}


def call(time, operation, value=None):
    kind = {int: 'Integer', float: 'Float', str: 'String'}.get(type(value))
    return {'Time': time, 'Operation': operation, **({kind: value} if kind else {})}


def write_clip(name, seconds, tracks, events):
    text = json.dumps({'Length': seconds, 'Tracks': tracks, 'Events': sorted(events, key=lambda e: e['Time'])})
    with open(os.path.join(TARGET, f'{name}.AnimationClip.json'), 'w') as file:
        file.write(text.replace('{"Path"', '\n{"Path"').replace('{"Time"', '\n{"Time"') + '\n')


# ---- what they consist of

def burst(x, y, z, color, times, count=70, size=1.0):
    """Fireworks that open again and again in one place."""
    return {'Name': 'Burst', 'Transform': {'Position': [x, y, z]}, 'ParticleSystem': {
        'Sprites': ['IslandArt/Glow'], 'Materials': ['Glow'], 'Loops': False, 'Duration': 30, 'Rate': 0, 'Spread': 180,
        'Bursts': [{'Time': t, 'Count': count} for t in times], 'Lifetime': [1.1, 1.7], 'Speed': [4.4 * size, 5.2 * size], 'Drag': 2.6,
        'Force': [0, -1.1, 0], 'Size': [.22 * size, .34 * size], 'StartColor': color, **OVER_LIFE}}


def fireworks(spots, begin, end, every=1.5, size=1.0):
    """Spots: (x, y, z), each with a colour of its own; they take turns."""
    step = every / len(spots)
    times = lambda i: [round(begin + i * step + k * every, 2) for k in range(int((end - begin) / every))]
    out = [burst(*spot, COLORS[i % len(COLORS)], times(i), size=size) for i, spot in enumerate(spots)]
    return {'Name': 'FireWorks', 'Children': out}


def sounds(begin, end, every=1.5):
    """Of fireworks: one rises, and one opens."""
    out, t = [], begin
    while t < end:
        out += [call(round(max(t - .7, 0), 2), 'PlaySe', 96), call(round(t, 2), 'PlaySe', 97)]
        t += every
    return out


def confetti(y=4.2, rate=34):
    return {'Name': 'Confetti', 'Transform': {'Position': [0, y, -1.5]}, 'Children': [
        {'Name': f'Color{i}', 'ParticleSystem': {
            'Sprites': ['IslandArt/Confetti'], 'Rate': rate / 4, 'Lifetime': [2.6, 3.6], 'Speed': [.1, .5], 'Radius': 3.4, 'Spread': 180,
            'Drag': .6, 'Force': [.1, -1, 0], 'Size': [.10, .16], 'Angle': [0, 360], 'Spin': [-260, 260], 'StartColor': color,
            'OpacityOverLife': [[[0, 1, 0, 0], [.8, 1, 0, 0], [1, 0, -5, 0]]]}} for i, color in enumerate(COLORS[:4])]}


def eye(at, angles, view=32, **more):
    return {'Transform': {'Position': at, 'Angles': angles}, 'ShowCamera': {'Priority': 100, 'FieldOfView': view, **more}}


def skip(target, operation='Skip', **more):
    """As large in tall windows as other buttons."""
    return {'Name': 'Frame', 'RectTransform': {}, 'StageFrame': {}, 'Children': [
        {'Like': 'PopupButton', 'Name': 'Skip', **more,
         'RectTransform': {'AnchorMin': [1, 1], 'AnchorMax': [1, 1], 'AnchoredPosition': [-190, -90], 'SizeDelta': [280, 104]},
         'Image': {'Sprite': 'HudAtlas/ButtonYellow'},
         'TavroButton': {'OnClick': [{'Target': f'../../..:{target}', 'Operation': operation}]},
         'Children': [{'Name': 'Text', 'WordingText': {'Key': 'COMMON_SKIP'}}]}]}


# ---- the party of a section

PARTY = 10.0
# Where palms would stand before the camera; and on the third land it looks along the lane, not over the roofs before it
AROUND = dict(S0004=24, S0003=-28, **{key: 76 for key, (_, y) in CENTRES.items() if y > min(ROWS)})


def stars(seconds):
    return {'Name': 'Stars', 'Transform': {'Position': [0, 16, 75]}, 'ParticleSystem': {
        'Sprites': ['IslandArt/Glow'], 'Materials': ['Glow'], 'Rate': 0, 'Duration': 60, 'Bursts': [{'Time': 0, 'Count': 260}],
        'Lifetime': [seconds, seconds + 1], 'Speed': [0, 0], 'Radius': 46, 'Size': [.25, .7], 'StartColor': [.75, .8, 1, .8],
        'OpacityOverLife': [[[0, 0, 6, 6], [.15, 1, 0, 0], [.85, 1, 0, 0], [1, 0, -6, 0]]]}}


PHOTO = {'Name': 'Photo', 'Active': False, 'RectTransform': {}, 'Canvas': {'SortingOrder': 160}, 'Children': [
    {'Name': 'Paper', 'RectTransform': {'SizeDelta': [1010, 780], 'Angles': [0, 0, -3]},
     'Image': {'Sprite': 'HudAtlas/Row', 'TakesTaps': False}, 'Children': [
         {'Name': 'Photo_main', 'RectTransform': {'AnchoredPosition': [0, 44], 'SizeDelta': [930, 620]}, 'RawImage': {'TakesTaps': False}, 'Children': [
             {'Name': 'Edge', 'RectTransform': {'AnchorMin': [0, 0], 'AnchorMax': [1, 1], 'SizeDelta': [10, 10]}, 'Image': {'Sprite': 'HudAtlas/PhotoEdge', 'TakesTaps': False}}]},
         {'Like': 'PopupText', 'Name': 'Title', 'RectTransform': {'AnchoredPosition': [0, -324], 'SizeDelta': [900, 80]}, 'Label': {'FontSize': 50}}]},
    {'Name': 'Flash', 'RectTransform': {'AnchorMin': [0, 0], 'AnchorMax': [1, 1]}, 'CanvasGroup': {}, 'Image': {'TakesTaps': False}}]}


def party():
    write_clip('TouristParty', PARTY, [
        track('Camera', 'Position', {0: [-4.5, 6.4, -15.5], 3.2: [-1.2, 5, -12.6], 6.6: [.3, 3.5, -8.9], PARTY: [.3, 3.5, -8.9]}),
        track('Camera', 'Rotation', {0: [16, 13, 0], 3.2: [11, 3, 0], 6.6: [8.5, -2, 0], PARTY: [8.5, -2, 0]}),
        track('Photo/Paper', 'Scale', {6.6: [1.5, 1.5, 1], 7.1: [1, 1, 1], PARTY - .7: [1, 1, 1], PARTY: [.07, .07, 1]}, rests=True),
        track('Photo/Paper', 'Rotation', {6.6: [0, 0, 9], 7.1: [0, 0, -3]}),
        track('Photo/Flash', 'Alpha', {6.6: 1, 7.3: 0}, 'CanvasGroup'),
    ], [call(0, 'SetEvening', 1.0), call(6.6, 'TakePhoto'), call(6.6, 'PlaySe', 114), call(PARTY - .7, 'PutAway', .7)] + sounds(1.2, 6.2))
    write_template('TouristAddTimeline', {
        'Name': 'TouristAddTimeline', 'IslandPerformance': {}, 'ClipPlayer': {'Clips': ['TouristParty']},
        'TakePhotoController': {'Root': './Photo', 'Photo_main': './Photo/Paper/Photo_main'}, 'Children': [
            {'Name': 'Camera', **eye([-4.5, 6.4, -15.5], [16, 13, 0], 35)},
            fireworks([(-4.6, 5.0, 4), (3.6, 5.4, 5), (-.6, 6.2, 8), (-8.2, 6.1, 9), (7.6, 5.6, 8.5)], 1.2, 9.5), confetti(), stars(20), PHOTO]})
    for keyword, number, *_ in SECTIONS:
        x, y = RESIDENTS[keyword]
        write_template(f'TouristAddTimeline_{number:04d}', {
            'Like': 'TouristAddTimeline', 'Transform': {'Position': [x, round(height(x, y), 3), y], 'Angles': [0, AROUND.get(keyword, 0), 0]}, 'Children': [
                {'Name': 'Photo', 'Children': [{'Name': 'Paper', 'Children': [
                    {'Name': 'Title', 'WordingText': {'Key': f'ISLAND_EPISODE_{keyword}'}}]}]}]})


# ---- visitors come by ship

PIER = (7.0, -4.35, 14)                                 # as the step has it that repairs it
along = lambda out, side: (PIER[0] + out * math.sin(math.radians(PIER[2])) + side * math.cos(math.radians(PIER[2])),
                           PIER[1] - out * math.cos(math.radians(PIER[2])) + side * math.sin(math.radians(PIER[2])))


def state(name, seconds, tracks, loops=False):
    return {'Name': name, 'Loops': loops, 'OwnClip': {'Length': seconds, 'Tracks': tracks}}


def ship_ways():
    """It comes from the right, turns in and lies beside the pier."""
    x, y = along(3.0, 1.75)
    home, away = 180 - PIER[2], 118
    sway = track('Ship', 'Rotation', {0: [0, 0, 0], .9: [1.2, 0, 1.6], 2.7: [-1.2, 0, -1.6], 3.6: [0, 0, 0]})
    come = [track('', 'Position', {0: [x + 22, 0, y - 12], 3.2: [x + 8.5, 0, y - 5.6], 6.5: [x, 0, y]}),
            track('', 'Rotation', {0: [0, away, 0], 3.2: [0, away + 3, 0], 6.5: [0, home, 0]})]
    leave = [track('', 'Position', {0: [x, 0, y], 3.5: [x + 4, 0, y - 5], 8: [x + 24, 0, y - 18]}),
             track('', 'Rotation', {0: [0, home, 0], 3.5: [0, home + 110, 0], 8: [0, 308, 0]})]
    motion = {'Layers': [{'States': [state('touristship_idle', 3.6, [track('', 'Position', {0: [x, 0, y]}), track('', 'Rotation', {0: [0, home, 0]}), sway], True),
                                     state('touristship_arrival_auto', 6.5, come), state('touristship_departure', 8, leave)]}]}
    write_json('TouristShipMotion.AnimatorController', motion)


def write_json(name, content):
    with open(os.path.join(TARGET, f'{name}.json'), 'w') as file:
        file.write(json.dumps(content).replace('{"Path"', '\n{"Path"').replace('{"Name"', '\n{"Name"') + '\n')


SPRAY_OF_SHIP = {'Name': 'Wake', 'Transform': {'Position': [0, .12, 1.9]}, 'ParticleSystem': {
    'Sprites': ['IslandArt/Smoke'], 'Rate': 16, 'Lifetime': [1.4, 2.2], 'Speed': [.1, .5], 'Size': [.5, .9], 'Spread': 80, 'Radius': .5,
    'StartColor': [1, 1, 1, .6], 'StaysBehind': True, 'SizeOverLife': [[[0, .4, 1.5, 1.5], [1, 1.5, .5, .5]]],
    'OpacityOverLife': [[[0, 0, 6, 6], [.2, 1, 0, 0], [1, 0, -1, 0]]]}}


def arrival():
    ship_ways()
    whole = {'AnchorMin': [0, 0], 'AnchorMax': [1, 1]}
    word = {'Like': 'PopupText', 'Name': 'Title', 'RectTransform': {'AnchoredPosition': [0, 4], 'SizeDelta': [1400, 150]},
            'Label': {'FontSize': 84, 'Color': [1, .98, .9, 1]}, 'WordingText': {'Key': 'ISLAND_VISITORS'}}
    write_json('VisitorsComeMotion.AnimatorController', {'Layers': [{'States': [state('In', 2.6, [
        track('Band', 'Scale', {0: [1, 0, 1], .25: [1, 1.1, 1], .35: [1, 1, 1], 2.3: [1, 1, 1], 2.6: [1, 0, 1]}, rests=True),
        track('Band/Title', 'AnchoredPosition', {0: [-1500, 4], .45: [-40, 4], 2.2: [40, 4], 2.6: [1500, 4]})])]}]})
    x, y = along(-.6, 0)
    write_template('Arrival', {'Name': 'Arrival', 'TouristAddPerformanceTimelineController': {
        'Ship': './Ship', 'ShipCamera': './ShipCamera', 'CutIn': './Screen/CutIn', 'ButtonSkipPerformance': './Screen/Frame/Skip', 'Landing': './Landing'},
        'Children': [
            {'Name': 'Landing', 'Transform': {'Position': [round(x, 3), 0, round(y, 3)]}},
            {'Name': 'Ship', 'ShipController': {'AnimBaseObject': './Base', 'Model': './Base', 'mAnimator': './Base'}, 'Children': [
                {'Name': 'Base', 'Active': False, 'Animator': {'Controller': 'TouristShipMotion'}, 'Children': [here('Ship'), {'Name': 'Middle', 'Transform': {'Position': [0, 1.5, 0]}}, SPRAY_OF_SHIP]}]},
            {'Name': 'ShipCamera', **eye([0, 6, -20], [25, 0, 0], 30, Enabled=False, Body='Follow', Follow='../Ship/Base', LookAt='../Ship/Base/Middle',
                                         Offset=[-10, 6.6, -10.5], Damping=[.6, .3, .6])},
            {'Name': 'Screen', 'RectTransform': {}, 'Canvas': {'SortingOrder': 170}, 'Children': [
                {'Name': 'CutIn', 'Active': False, 'RectTransform': whole, 'Animator': {'Controller': 'VisitorsComeMotion'}, 'Children': [
                    {'Name': 'Band', 'RectTransform': {'AnchorMin': [0, .5], 'AnchorMax': [1, .5], 'AnchoredPosition': [0, -330], 'SizeDelta': [0, 170]},
                     'Image': {'Color': [.94, .44, .36, .92], 'TakesTaps': False}, 'Children': [word]}]},
                skip('TouristAddPerformanceTimelineController', 'OnClick_Skip', Active=False)]}]})


# ---- all of the first area is done

def rainbow():
    """Half a ring of colours, its ends in the sea."""
    colors = ['#ff8f86', '#ffbf6e', '#ffe57f', '#a5e08a', '#86cfee', '#b9a2ec']
    rings = []
    for i in range(len(colors) + 1):
        r = 13 - i * .62
        rings.append(np.array([(r * math.cos(a), 0, r * math.sin(a)) for a in np.linspace(0, math.pi, 49)]))
    out = Shape([], [])
    for i, color in enumerate(colors):
        a, b = rings[i], rings[i + 1]
        faces = [(k, k + 1, 50 + k, 49 + k) for k in range(48)]
        band = Shape(np.vstack([a, b]), faces, mix(color, 'white', .12))
        back = band.copy().move(0, .04)
        back.f = [f[::-1] for f in back.f]
        out = out + band + back
    return out


COMPLETE = 29.0
# What each show goes round: a section, its house, when it is shown, and from where. And how far from the first land it all lies,
# and how much larger it is.
LANDS = dict(
    IslandComplete=('IslandTour', 'ISLAND_ALIVE', (0, 0), 1, [(0, -4.9, 3.1, 7.6, -2), (2, 4.9, 3.6, 12.4, -2), (4, 9.2, 6.0, 17.2, 24)]),
    CompleteArea1=('GroveTour', 'ISLAND_GROVE_ALIVE', (1, 23), 1, [(3, -4.8, 26.4, 7.6, -12), (6, 7.0, 25.2, 12.4, -8), (9, 1.6, 32.0, 17.2, 0)]),
    CompleteArea2=('FairTour', 'ISLAND_FAIR_ALIVE', (44, 8), 1.5, [
        (int(key[1:]), CENTRES[key][0], CENTRES[key][1] + DEEP_IN, t, around) for key, t, around in (('S0008', 7.6, 0), ('S0021', 12.4, 0), ('S0025', 17.2, 0))]))


def complete(name, clip, title, away, size, tour):
    there = lambda x, h, y: [round(x * size + away[0], 2), h * size, round(y * size + away[1], 2)]
    eye_at = {0: there(-14, 10, -24), 6.2: there(10, 9, -23)}
    eye_turn = {0: [15, 28, 0], 6.2: [15, -19, 0]}
    flash, calls = {0: 0}, [call(0, 'SetEvening', 1.0), call(6.0, 'SetEvening', 0.0)] + sounds(1.2, 5.6, .9)
    for section, x, y, t, around in tour:
        for when in (t, t + 3.9):
            far = 11.5 - .6 * (when > t)
            eye_at[when] = [round(x - far * math.sin(math.radians(around)), 2), 5.2, round(y - far * math.cos(math.radians(around)), 2)]
            eye_turn[when] = [15, around, 0]
        for when, act, sound in ((t + .25, 'ShowBefore', 114), (t + 1.9, 'ShowAfter', 67)):
            calls += [call(when, act, section), call(when, 'PlaySe', sound)]
            flash.update({when - .02: 0, when: .9, when + .45: 0})
    eye_at.update({23.4: there(0, 9, -29), COMPLETE: there(0, 9.8, -31)})
    eye_turn.update({23.4: [9, 0, 0], COMPLETE: [9, 0, 0]})
    calls += [call(23.2, 'Cheer'), call(23.2, 'PlaySe', 47), call(26, 'Cheer')]
    write_clip(clip, COMPLETE, [
        track('Eye', 'Position', eye_at), track('Eye', 'Rotation', eye_turn),
        track('Rainbow', 'Rotation', {0: [0, 0, -185], 21.6: [0, 0, -185], 24.4: [0, 0, 0], COMPLETE: [0, 0, 0]}, rests=True),
        track('Screen/Flash', 'Alpha', flash, 'CanvasGroup', True),
        track('Screen/Band', 'Scale', {0: [1, 0, 1], 23.8: [1, 0, 1], 24.2: [1, 1.08, 1], 24.4: [1, 1, 1], 28.4: [1, 1, 1], 28.8: [1, 0, 1]}, rests=True),
    ], calls + [call(0, 'PlayMusic', 'RC_BGM_006')])
    whole = {'AnchorMin': [0, 0], 'AnchorMax': [1, 1]}
    spots = [there(*spot) for spot in ((-9, 7.5, 6), (8, 8.5, 9), (-1, 9.5, 13), (-15, 9, 13), (15, 7.5, 12), (3, 7, 2))]
    sky = stars(6)
    sky['Transform']['Position'] = there(*sky['Transform']['Position'])
    write_template(name, {'Name': name, 'Active': False, 'IslandPerformance': {}, 'ClipPlayer': {'Clips': [clip]}, 'Children': [
        {'Name': 'Eye', **eye(there(-14, 10, -24), [15, 28, 0], 34)},
        fireworks(spots, 1, 6.5, 1.8, 2.1 * size), sky,
        {'Name': 'Rainbow', 'Transform': {'Position': there(0, -.6, 17), 'Angles': [0, 0, -185]}, 'Children': [{**here('Rainbow'), 'Name': 'Arc', **({'Transform': {'Scale': [size] * 3}} if size != 1 else {})}]},
        {'Name': 'Screen', 'RectTransform': {}, 'Canvas': {'SortingOrder': 160}, 'Children': [
            {'Name': 'Flash', 'RectTransform': whole, 'CanvasGroup': {'Alpha': 0}, 'Image': {'TakesTaps': False}},
            {'Name': 'Band', 'RectTransform': {'AnchorMin': [0, .5], 'AnchorMax': [1, .5], 'AnchoredPosition': [0, -430], 'SizeDelta': [0, 150], 'Scale': [1, 0, 1]},
             'Image': {'Color': [.94, .44, .36, .92], 'TakesTaps': False}, 'Children': [
                 {'Like': 'PopupText', 'Name': 'Title', 'RectTransform': {'AnchoredPosition': [0, 4], 'SizeDelta': [1700, 150]},
                  'Label': {'FontSize': 80, 'Color': [1, .98, .9, 1]}, 'WordingText': {'Key': title}}]}, skip('IslandPerformance')]}]})


# ---- the airship of the post office

def airship_ways():
    hang = .75                                                   # its basket lies at the floor
    bob = {0: [0, hang, 0], 1.3: [.06, hang + .16, 0], 2.6: [0, hang, .05], 3.9: [-.06, hang - .14, 0], 5.2: [0, hang, 0]}
    away = {0: [0, hang, 0], 1.6: [0, hang + 1.2, -.6], 4: [-2, hang + 3.4, -7], 7: [-9, hang + 6, -24]}
    far = {0: [1, 1, 1], 3.4: [1, 1, 1], 7: [.04, .04, .04]}
    done = lambda t: {'Time': t, 'Operation': 'OnAnimationFinish'}
    states = [state('postairship_idle', 5.2, [track('', 'Position', bob), track('', 'Rotation', {0: [0, 0, 0], 2.6: [0, 5, 2], 5.2: [0, 0, 0]}), track('', 'Scale', {0: [1, 1, 1], 5.2: [1, 1, 1]})], True),
              state('postairship_departure', 7, [track('', 'Position', away), track('', 'Rotation', {0: [0, 0, 0], 3: [-8, 14, 0], 7: [-4, 20, 0]}), track('', 'Scale', far)]),
              state('postairship_arrival', 7, [track('', 'Position', {7 - t: at for t, at in reversed(away.items())}),
                                               track('', 'Rotation', {0: [0, 200, 0], 4: [4, 194, 0], 6: [0, 60, 0], 7: [0, 0, 0]}),
                                               track('', 'Scale', {7 - t: size for t, size in reversed(far.items())})])]
    for one in states[1:]:
        one['OwnClip']['Events'] = ([call(5.9, 'OnAnimationEvent1')] if 'departure' in one['Name'] else []) + [done(7)]
    write_json('PostAirShipMotion.AnimatorController', {'Layers': [{'States': states}]})


def plan():
    gone = {0: [1, 1, 1], .25: [1.12, 1.12, 1.12], .8: [.02, .02, .02]}
    states = [state('Postoffice_01_blueprint_on', 1, []), state('Postoffice_01_blueprint_off', .8, [track('Blueprint', 'Scale', gone), track('Blueprint', 'Rotation', {0: [0, 0, 0], .8: [0, 300, 0]})])]
    write_json('AirShipPlanMotion.AnimatorController', {'Layers': [{'States': states}]})


def post():
    airship_ways()
    propeller = {**here('Propeller'), 'Transform': {'Position': [0, 1.55, 1.42]}, 'ObjectRotate': {'pos': [0, 0, 9]}}
    write_template('PostAirShip', {'Name': 'PostAirShip', 'IslandObjectController': {}, 'PostAirShipController': {'mAnimator': './Base', 'mAnimationEvents': './Base', 'Root': './Base'}, 'Children': [
        {'Name': 'Base', 'Animator': {'Controller': 'PostAirShipMotion'}, 'AnimationEvents': {}, 'Children': [{**here('Airship'), 'Name': 'body'}, propeller]}]})


# ---- what leads to a feature

def wardrobe_sign():
    x, y, *_ = HOME
    sprite = lambda name, at, size, order, **more: {'Name': name, 'Transform': {'Position': at, 'Scale': [size] * 3}, 'SpriteRenderer': {'Sprite': more['sprite'], 'SortingOrder': order}}
    write_template('WardrobeSign', {
        'Name': 'WardrobeSign', 'Transform': {'Position': [x, round(height(x, y) + 3.0, 2), y - .4]}, 'CapsuleCollider': {'Radius': .6, 'Height': 1.2},
        'IslandItemColliderData': {'mAttr': 'FUNCTION', 'mParent': '.'},
        'FunctionColliderController': {'Function': 'DressUp', 'Icon': './Sign/Icon', 'Notice': './Sign/Icon/Notice'},
        'IslandBillBoard': {'mIconObject': './Sign'}, 'Children': [{'Name': 'Sign', 'Children': [
            {**sprite('Icon', [0, 0, 0], .95, 5, sprite='IslandArt/Hanger'), 'Active': False, 'Children': [sprite('Notice', [.42, .42, 0], .5, 6, sprite='HudAtlas/NewMark')]}]}]})


def new_land(name, clip, path, turns, rest, flakes_at):
    """Over a bridge to the next land, which lies before the player. The path has its beginning, the bridge, and the end."""
    seconds = 7.5
    write_clip(clip, seconds, [
        track('Eye', 'Position', dict(zip((0, 3.4, seconds), path))), track('Eye', 'Rotation', dict(zip((0, 3.4, seconds), turns))),
        track('Screen/Band', 'Scale', {0: [1, 0, 1], 2.8: [1, 0, 1], 3.2: [1, 1.08, 1], 3.4: [1, 1, 1], 6.9: [1, 1, 1], 7.3: [1, 0, 1]}, rests=True),
    ], [call(0, 'PlaySe', 66), call(2.8, 'PlaySe', 47), call(1.7, 'MoveCamera', 0)])
    flakes = confetti(6)
    flakes['Transform'] = {'Position': flakes_at}
    write_template(name, {'Name': name, 'Active': False, 'IslandPerformance': {'CameraPostionList': [rest]}, 'ClipPlayer': {'Clips': [clip]}, 'Children': [
        {'Name': 'Eye', **eye(path[0], turns[0], 34)}, flakes,
        {'Name': 'Screen', 'RectTransform': {}, 'Canvas': {'SortingOrder': 160}, 'Children': [
            {'Name': 'Band', 'RectTransform': {'AnchorMin': [0, .5], 'AnchorMax': [1, .5], 'AnchoredPosition': [0, -380], 'SizeDelta': [0, 150], 'Scale': [1, 0, 1]},
             'Image': {'Color': [.94, .44, .36, .92], 'TakesTaps': False}, 'Children': [
                 {'Like': 'PopupText', 'Name': 'Title', 'RectTransform': {'AnchoredPosition': [0, 4], 'SizeDelta': [1700, 130]},
                  'Label': {'FontSize': 76, 'Color': [1, .98, .9, 1]}, 'WordingText': {'Key': 'ISLAND_NEW_LAND'}}]}, skip('IslandPerformance')]}]})


if __name__ == '__main__':
    wanted = sys.argv[sys.argv.index('--') + 1:] if '--' in sys.argv else []
    for name, make in dict(Ship=ship, Airship=airship, Propeller=propeller, Rainbow=rainbow).items():
        if not wanted or name in wanted:
            clear()
            write(name, make())
    if not wanted or 'scenes' in wanted:
        party()
        arrival()
        for name, land in LANDS.items():
            complete(name, *land)
        post()
        plan()
        wardrobe_sign()
        new_land('ReleaseArea', 'OverTheBridge', ([.7, 9, -3], [.7, 8, 8], [1.2, 11, 11.5]), ([24, 0, 0], [20, 0, 0], [30, 0, 0]), [-3, 24, -7], [1, 8, 20])
        new_land('ReleaseArea2', 'OverTheEasternBridge', ([9, 9, 13], [17, 9, 11], [31, 14.5, 5]), ([30, 14, 0], [24, 24, 0], [33, 8, 0]), [27, 24, -5], [33, 8, 20])
