"""The mist over what is still to come: `blender -b -P mist.py` writes its puffs and where they lie. They hide whatever stands
there, up to the roofs."""
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
from island import *  # noqa: E402,F403

# Of a puff: its lumps, and the ball that surely lies within it
LUMPS = ((0, 0, .50, .86), (.78, .12, .34, .62), (-.74, .05, .36, .66), (.22, -.52, .28, .56), (-.28, .52, .42, .64))
CORE, CORE_AT = np.array((.98, .98, .64)), .46
MISTED, HIGHEST = 1.45, 1.8                            # roofs look out of it
ROOFLESS = {'S0009': (3, 3.2)}                         # there only posts would
VIEWS = [np.array((0, -math.cos(a), math.sin(a))) for a in (math.radians(d) for d in (29, 35, 52))]   # towards the cameras


def puff():
    def lump(i, x, y, z, s):
        out = ball((s, s * .96, s * .76), (x, y, z), 'white', 15, 9)
        others = [one for k, one in enumerate(LUMPS) if k != i]
        inside = lambda p: any(((p[0] - a) / s_) ** 2 + ((p[1] - b) / s_) ** 2 + ((p[2] - c) / (s_ * .76)) ** 2 < .5 for a, b, c, s_ in others)
        return out.drop(lambda middle, normal: middle[2] < -.12 or inside(middle))
    out = join(*[lump(i, *one) for i, one in enumerate(LUMPS)]).paint(lambda x, y, z: mix('#b9cdec', '#fffaf2', smooth(-.1, .85, z)))
    return shade(out, reach=.55, much=.55, ground=None)


def points_of(name):
    """Of the body as its file has it."""
    with open(os.path.join(TARGET, f'{name}.glb'), 'rb') as file:
        data = file.read()
    long = int.from_bytes(data[12:16], 'little')
    head, rest, out = json.loads(data[20:20 + long]), data[28 + long:], []
    for part in (part for mesh in head['meshes'] for part in mesh['primitives']):
        what = head['accessors'][part['attributes']['POSITION']]
        out.append(np.frombuffer(rest, '<f4', what['count'] * 3, head['bufferViews'][what['bufferView']].get('byteOffset', 0)).reshape(-1, 3))
    return np.vstack(out)[:, (0, 2, 1)] * (1, -1, 1)


def standing_under(keyword, x0, y0, known={}):
    """What would look out, as points, and the roofs that do. Whatever stands farther away is not misted."""
    out = []
    for key, old, _ in PLACES:
        for name, x, y, turn, size in (t for t in old if key.startswith(keyword) and not isinstance(t, str) and math.dist(t[1:3], (x0, y0)) < 3):
            if name not in known:
                known[name] = points_of(name)
            a = math.radians(turn)
            p = known[name] * size @ np.array(((math.cos(a), math.sin(a), 0), (-math.sin(a), math.cos(a), 0), (0, 0, 1)))
            low, p = p[:, 2] < ROOFLESS.get(keyword, (MISTED,))[0], p + (x, y, height(x, y))
            out.append((p[low & (p[:, 2] > height(x, y) + .35)], p[~low]))
    return [np.vstack(points) for points in zip(*out)]


def seen(points, puffs):
    """Which of the points some view sees, past all puffs (x, y, z, size)."""
    out = np.zeros(len(points), bool)
    at, size = puffs[:, :3] + np.outer(puffs[:, 3], (0, 0, CORE_AT)), puffs[:, 3:] * CORE
    for way in VIEWS:
        a = (points[:, None] - at) / size                         # where every puff is a ball of the size 1
        d = way / size
        along = np.clip(-(a * d).sum(2) / (d * d).sum(1), 0, None)
        out |= (((a + along[..., None] * d) ** 2).sum(2) > 1).all(1)
    return out


def cover(x0, y0, points, roofs, r, highest=HIGHEST):
    """Puffs around the middle, which swell and rise until nothing is seen."""
    puffs = []
    for ring, far, high, size in ((7, 1.9, .35, 1.15), (10, 2.95, .1, .95)):
        for k in range(ring):
            a = math.tau * (k + .5 * (far > 2)) / ring + r.uniform(-.12, .12)
            x, y = x0 + far * 1.05 * math.cos(a), y0 + far * .85 * math.sin(a)
            puffs.append((x, y, height(x, y) + high, size * r.uniform(.92, 1.1)))
    puffs = np.array(puffs)

    def leave_lamps():
        """They would stand out of it."""
        for _, *lamp in LAMPS:
            way = puffs[:, :2] - lamp
            near, free = np.linalg.norm(way, axis=1), .4 + .95 * puffs[:, 3]
            puffs[:, :2] += way * (np.maximum(free / near, 1) - 1)[:, None]
    leave_lamps()
    for _ in range(60):
        left = points[seen(points, puffs)]
        if not len(left):
            break
        for p in left[::max(1, len(left) // 12)]:
            i = np.argmin(np.linalg.norm((puffs[:, :3] - p) * (1, 1, .6), axis=1))
            way = p + (0, -.25, -.3) - puffs[i, :3]
            puffs[i, :3] += .12 * way
            puffs[i, 3] = min(1.4, puffs[i, 3] * 1.012)
            puffs[i, 2] = min(puffs[i, 2], height(*puffs[i, :2]) + highest - 1.1 * puffs[i, 3])
        leave_lamps()
    for puff_ in puffs:                                              # no roof has a hole of it
        for _ in range(16):
            if not (np.linalg.norm((roofs - puff_[:3] - (0, 0, CORE_AT * puff_[3])) / (CORE * 1.12 * puff_[3]), axis=1) < 1).any():
                break
            puff_[2] -= .07
    return puffs, int(seen(points, puffs).sum())


LAMPS = [t[:3] for _, _, new in PLACES[:20] for t in new if t[0] == 'Lamp']


def mist():
    r, parts = np.random.RandomState(3), []
    for keyword, _, _, _, spots in SECTIONS[1:]:
        x0, y0 = spots[0][:2]
        puffs, left = cover(x0, y0, *standing_under(keyword, x0, y0), r, *ROOFLESS.get(keyword, ())[1:])
        print(f'{keyword}: {len(puffs)} puffs, {left} points still seen', flush=True)
        before = 0 if x0 > FAIR_BOX[0] else .9                       # who stands there has puffs before his face; lanes stay free
        parts.append({'Name': keyword, 'Transform': {'Position': [x0, 0, y0]}, 'NavigationObstacle': {'Center': [0, .5, -before / 2], 'Size': [6.2, 3, 5 + before]}, 'Children': [
            {**here('Myst'), 'Transform': {'Position': [round(x - x0, 2), round(z, 2), round(y - y0, 2)], 'Angles': [0, round(r.uniform(0, 360)), 0], 'Scale': [round(size, 2)] * 3}}
            for x, y, z, size in puffs.tolist()]})
    write_template('IslandMist', {'Name': 'IslandMist', 'Children': parts})


if __name__ == '__main__':
    wanted = sys.argv[sys.argv.index('--') + 1:] if '--' in sys.argv else []
    if not wanted or 'Myst' in wanted:
        clear()
        write('Myst', puff())
    if not wanted or 'scenes' in wanted:
        mist()
