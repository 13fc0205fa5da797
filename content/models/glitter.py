"""Where the sun glitters on the sea: `blender -b -P glitter.py` writes it into the game's content."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from finds import write_template  # noqa: E402
from layout import *  # noqa: E402,F403

FAR, WIDE = 5.0, 2.1                                                   # from one to the next, and how far each reaches


def open_sea(x, y):
    return all(wet(x + r * math.cos(a), y + r * math.sin(a)) < -.35 for r in (0, WIDE * .6, WIDE) for a in (i * math.tau / 8 for i in range(8)))


def places():
    """Along the shores, and none within another."""
    found, r = [], np.random.RandomState(4)
    tries = sorted(((x, y) for x in np.arange(-19, 74, 1.0) for y in np.arange(-11, 46, 1.0) if -5.5 < wet(x, y) < -1.5 and open_sea(x, y)), key=lambda _: r.rand())
    for x, y in tries:
        if all(math.dist((x, y), other) > FAR for other in found):
            found.append((float(x), float(y)))
    return found


def shine(i, x, y):
    return {'Name': f'Shine{i}', 'Transform': {'Position': [x, .28, y], 'Angles': [90, 0, 0]}, 'ParticleSystem': {
        'Sprites': ['IslandArt/Glint'], 'Rate': 2.2, 'MaxParticles': 6, 'Lifetime': [.9, 1.9], 'Speed': [0, 0], 'Size': [.22, .5], 'Radius': WIDE, 'IsFlat': True,
        'Materials': ['Glow'], 'SizeOverLife': [[[0, .2, 3, 3], [.5, 1, 0, 0], [1, .2, -3, -3]]], 'OpacityOverLife': [[[0, 0, 4, 4], [.45, .95, 0, 0], [1, 0, -3, -3]]]}}


if __name__ == '__main__':
    made = places()
    write_template('SeaShine', {'Name': 'SeaShine', 'Children': [shine(i, *at) for i, at in enumerate(made)]})
    print(len(made), 'places')
