"""How the rides of the park and of the slide tower move whoever sits on them: `blender -b -P rides.py` writes that."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from shows import *  # noqa: E402,F403
from park import SLIDE, SLIDE_SMALL  # noqa: E402
from pavilions import SPIRAL  # noqa: E402


def down(line, seconds, lift, seat='PositionAdjust/PlayerPoint'):
    """Along the line, faster and faster, looking ahead."""
    p = curve([tuple(q) for q in line], 22)
    far = np.concatenate([[0], np.cumsum(np.linalg.norm(np.diff(p, axis=0), axis=1))])
    places, turns, before = {}, {}, None
    for k in range(0, len(p), 2):
        t = round(seconds * (far[k] / far[-1]) ** .72, 3)
        ahead = p[min(k + 1, len(p) - 1)] - p[max(k - 1, 0)]
        yaw = math.degrees(math.atan2(ahead[0], ahead[1]))
        if before is not None:
            yaw += 360 * round((before - yaw) / 360)
        before = yaw
        places[t] = [round(float(p[k][0]), 3), round(float(p[k][2]) + lift, 3), round(float(p[k][1]), 3)]
        turns[t] = [round(-math.degrees(math.atan2(ahead[2], math.hypot(ahead[0], ahead[1]))) * .6, 1), round(yaw, 1), 0]
    stay = {0: places[0.0], 1: places[0.0]}
    return [state('enter', 1, [track(seat, 'Position', stay), track(seat, 'Rotation', {0: turns[0.0], 1: turns[0.0]})]),
            state('play', seconds, [track(seat, 'Position', places), track(seat, 'Rotation', turns)])]


def sway(name, seconds, swings, loops=False):
    """Higher and higher, and out again; one that goes on keeps its height."""
    points, n = {0: [0, 0, 0]}, swings * 2
    for i in range(1, n):
        much = 30 if loops else 34 * math.sin(math.pi * i / n) ** .6
        points[round(seconds * i / n, 3)] = [round(much * (-1) ** i, 1), 0, 0]
    return state(name, seconds, [track('', 'Rotation', {**points, seconds: [0, 0, 0]})], loops)


if __name__ == '__main__':
    for name, states in dict(
            ParkSlideMotion=down(SLIDE, 1.7, .08), ParkSlideSmallMotion=down(SLIDE_SMALL, 1.2, .06),
            ParkSwingMotion=[state('stop', 1, [track('', 'Rotation', {0: [0, 0, 0], 1: [0, 0, 0]})]), sway('play', 9.6, 4), sway('play_02', 2.4, 1, True)],
            SlideTowerMotion=[*down(SPIRAL, 3.6, .1), state('idle', 1, []), state('open', 1, [])]).items():
        write_json(f'{name}.AnimatorController', {'Layers': [{'States': states}]})
