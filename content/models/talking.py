"""How cats talk in stories: `blender -b -P talking.py` writes the motions, which all cats share."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from cat import TARGET  # noqa: E402
from kit import *  # noqa: E402,F403
from moves import BONES, GROWING, JUMPING  # noqa: E402
from partner import *  # noqa: E402,F403

OPEN = '1101011001011010'                                              # the mouth, a letter for each syllable


def said(*poses):
    """The poses with a mouth that moves: each syllable begins with a small nod."""
    keys = []
    for i, sound in enumerate(OPEN):
        t = i / len(OPEN)
        now = {k: at(poses, t, k) for k in SIT}
        nod = 2.5 if sound == '1' else -1.5
        keys.append((t, but(now, mouth=sound == '1', gaze=added(now['gaze'], (nod, 0, 0)))))
    return acted(*keys, (1, poses[-1][1]), life=breath)


TO = but(SIT, gaze=(-4, 0, 16), neck=(.01, -.035, -.080))
SHOWS = but(TO, paw_R=((-.16, -.26, .38), (-78, 0, 24)), gaze=(-6, 7, 20))
WONDERS = but(TO, gaze=(-10, -9, 8), ears=(-10, -10))
BOTH = but(UP, mouth=False, gaze=(-6, 0, 16), paw_L=((.20, -.22, .42), (-70, 0, -24)), paw_R=((-.20, -.22, .42), (-70, 0, 24)))
TALKING = dict(
    talk=(said((0, TO), (.20, but(TO, gaze=(-2, 6, 20))), (.42, SHOWS), (.64, SHOWS), (.80, WONDERS), (1, TO)), 2.6),
    tell=(said((0, TO), (.16, but(TO, gaze=(2, -6, 18))), (.34, BOTH), (.50, but(BOTH, gaze=(-8, 10, 22))), (.68, but(BOTH, gaze=(-4, -8, 10))),
               (.86, but(TO, eyes='happy')), (1, TO)), 2.6),
)

if __name__ == '__main__':
    clear()
    rig = skeleton('cat', BONES)
    for action, (pose, seconds) in TALKING.items():
        act(rig, action, seconds, pose, 1, GROWING, JUMPING)
    export([rig], os.path.join(TARGET, 'CatTalk.glb'))
