"""Shapes, colours, soft shadows, bones, export and pictures for the island.

Everything is a Shape: points, faces, a colour for every corner and, if it moves, weights for bones.
Shapes are made (ball, tube, cushion, block, patch), bent, painted, added together, shaded and
built into an object. Units: a cat is 1 high. Front is -Y, up is +Z (glTF: front +Z, up +Y).
"""
import math
import os

import bpy
import numpy as np
from mathutils import Euler, Matrix, Vector
from mathutils.bvhtree import BVHTree

PALETTE = dict(
    line='#6b4226', eye='#4a2d18', wood='#a8703f', trunk='#8a5a33', plank='#d69a5f',
    cream='#fff3d8', white='#fffaf2', roof='#f0806f', roof_deep='#d9604f', red='#ef6f5e',
    orange='#ffb65f', stripe='#d9853a', grey='#a9b7cf', ice='#eef2fa', patch='#8b6a58', pink='#ffb3ad',
    blush='#ff9c8f', nose='#f2796a', scarf='#4fb4dc', glass='#8fd8ee', straw='#ffd05a', yellow='#ffd85c',
    flower='#f78fc0', grass='#8fd061', grass_light='#b5e374', grass_deep='#77c05a', leaf='#6ebd52',
    leaf_deep='#3f8a3e', bush='#5fae4e', sand='#fbe3ad', sand_wet='#e9c684', stone='#cfc8c4',
    stone_deep='#a39aa0', soil='#8f6244', shallow='#8fe6e0', sea='#4fbfd4', deep='#2c9fc4', foam='#f4fffb')

# The light of the game, by which its shaders (ShaderSource.cpp) shade things too.
SUN = Vector((-.58, -.42, .70)).normalized()
WARM, COOL, RIM = (1.04, .98, .90), (.65, .68, .81), (1.0, .93, .78)
SHADOW = (.56, .43, .42)                     # what a corner no light reaches is multiplied by


FINE = 1                                     # how much rounder things are made than the home needs, for close views


def fine(n):
    """So many of what is n in the home."""
    return max(3, round(n * FINE))


def rgb(color):
    """A name of the palette, '#rrggbb' or three numbers, as linear light."""
    if not isinstance(color, str):
        return np.array(color, float)
    text = PALETTE.get(color, color).lstrip('#')
    s = np.array([int(text[i:i + 2], 16) / 255 for i in (0, 2, 4)])
    return np.where(s <= .04045, s / 12.92, ((s + .055) / 1.055) ** 2.4)


def mix(a, b, t):
    return rgb(a) * (1 - t) + rgb(b) * t


def smooth(a, b, x):
    t = min(1, max(0, (x - a) / (b - a)))
    return t * t * (3 - 2 * t)


def joined(far, soft=.5):
    """The distance to the edge of several areas together, with round corners where they meet."""
    far = list(far)
    out = far[0]
    for one in far[1:]:
        near = max(0, soft - abs(out - one)) / soft
        out = max(out, one) + near * near * soft / 4
    return out


class Shape:
    def __init__(self, points, faces, color='cream'):
        self.v = np.array(points, float).reshape(-1, 3)
        self.f = [tuple(f) for f in faces]
        self.c = [np.tile(rgb(color), (len(f), 1)) for f in self.f]
        self.w = {}

    def __add__(self, other):
        n, out = len(self.v), Shape([], [])
        out.v = np.vstack([self.v, other.v])
        out.f = self.f + [tuple(i + n for i in f) for f in other.f]
        out.c = [c.copy() for c in self.c + other.c]
        for bone in {**self.w, **other.w}:
            out.w[bone] = np.concatenate([s.w.get(bone, np.zeros(len(s.v))) for s in (self, other)])
        return out

    def copy(self):
        return self + Shape([], [])

    def move(self, x=0, y=0, z=0):
        self.v = self.v + (x, y, z)
        return self

    def turn(self, x=0, y=0, z=0):
        """Degrees around each axis."""
        m = np.array(Euler([math.radians(a) for a in (x, y, z)]).to_matrix())
        self.v = self.v @ m.T
        return self

    def scale(self, x, y=None, z=None):
        self.v = self.v * (x, x if y is None else y, x if z is None else z)
        return self

    def mirrored(self):
        out = self.copy().scale(-1, 1, 1)
        out.f = [f[::-1] for f in out.f]
        out.c = [c[::-1] for c in out.c]
        out.w = {b[:-1] + {'L': 'R', 'R': 'L'}.get(b[-1], b[-1]): w for b, w in out.w.items()}
        return out

    def bend(self, fn):
        """Move every point: fn(x, y, z) gives the new one."""
        self.v = np.array([fn(*p) for p in self.v], float)
        return self

    def wobble(self, much=.03, size=1.0, seed=0):
        """Soft irregularity, so that nothing looks turned on a lathe."""
        r = np.random.RandomState(seed)
        for _ in range(3):
            k, d = r.normal(0, 2.2 / size, 3), r.normal(0, much, 3)
            self.v = self.v + np.sin(self.v @ k + r.uniform(0, 6))[:, None] * d
        return self

    def paint(self, fn, crisp=False):
        """fn(x, y, z) gives a colour, or None to leave it. Crisp: one colour for each face."""
        for f, c in zip(self.f, self.c):
            mid = self.v[list(f)].mean(0)
            for k, i in enumerate(f):
                new = fn(*(mid if crisp else self.v[i]))
                if new is not None:
                    c[k] = rgb(new)
        return self

    def bands(self, sides, fn):
        """Colour a rope around: fn(along) gives a colour for 0 (its beginning) to 1, or None to leave it."""
        rings = len(self.f) // fine(sides)
        for i, c in enumerate(self.c):
            new = fn((i // fine(sides) + .5) / rings)
            if new is not None:
                c[:] = rgb(new)
        return self

    def fade(self, low, high):
        """From one colour at the bottom to another at the top: every model has it."""
        a, b = self.v[:, 2].min(), self.v[:, 2].max()
        return self.paint(lambda x, y, z: mix(low, high, smooth(a, b, z)))

    def tint(self, color, much):
        """Mix a colour into what is there: dust, drought, evening. Much: a number or fn(x, y, z)."""
        for f, c in zip(self.f, self.c):
            for k, i in enumerate(f):
                c[k] = mix(c[k], color, much(*self.v[i]) if callable(much) else much)
        return self

    def bone(self, weights):
        """A bone's name, or fn(x, y, z) -> {bone: weight}."""
        rows = [{weights: 1} if isinstance(weights, str) else weights(*p) for p in self.v]
        for b in {b for r in rows for b in r}:
            self.w[b] = np.array([r.get(b, 0) / sum(r.values()) for r in rows])
        return self

    def glow(self):
        """It shines at night."""
        return self.bone('glow')

    def drop(self, fn):
        """Throw away faces nobody sees: fn(middle, normal)."""
        keep = []
        for k, f in enumerate(self.f):
            p = self.v[list(f)]
            n = np.cross(p[1] - p[0], p[-1] - p[0])
            if not fn(p.mean(0), n / (np.linalg.norm(n) + 1e-12)):
                keep.append(k)
        self.f, self.c = [self.f[k] for k in keep], [self.c[k] for k in keep]
        return self

    def normals(self):
        """Weighted by area: big faces stay flat, bevels turn round."""
        n = np.zeros_like(self.v)
        for f in self.f:
            p = self.v[list(f)]
            a = np.cross(p[1] - p[0], p[2] - p[0])
            if len(f) == 4:
                a = np.cross(p[2] - p[0], p[3] - p[1])
            for i in f:
                n[i] += a
        n[np.linalg.norm(n, axis=1) < 1e-9] = (0, 0, 1)
        return n / np.linalg.norm(n, axis=1)[:, None]

    def triangles(self):
        return sum(len(f) - 2 for f in self.f)


def join(*shapes):
    out = Shape([], [])
    for s in shapes:
        out = out + s
    return out


# ---- making shapes

def loft(loops, color='cream', ends=(True, True)):
    """A skin over loops of equally many points, from below to above. A loop of one point is a tip."""
    points, index, faces = [], [], []
    for loop in loops:
        index.append(list(range(len(points), len(points) + len(loop))))
        points += list(loop)
    n = max(map(len, loops))
    for a, b in zip(index, index[1:]):
        for j in range(n):
            k = (j + 1) % n
            face = [a[j % len(a)], a[k % len(a)], b[k % len(b)], b[j % len(b)]]
            face = [i for m, i in enumerate(face) if i not in face[:m]]
            if len(face) > 2:
                faces.append(face)
    for end, loop, flip in ((ends[0], index[0], True), (ends[1], index[-1], False)):
        if end and len(loop) > 2:
            points.append(np.mean([points[i] for i in loop], axis=0))
            for j in range(n):
                pair = [loop[j], loop[(j + 1) % n]]
                faces.append((pair[::-1] if flip else pair) + [len(points) - 1])
    return Shape(points, faces, color)


def curve(points, n, closed=False):
    """n points of a smooth line through the given ones."""
    p, n = np.array(points, float), fine(n) if closed else n
    m = len(p)
    pick = (lambda i: p[i % m]) if closed else (
        lambda i: p[i] if 0 <= i < m else 2 * p[0] - p[1] if i < 0 else 2 * p[-1] - p[-2])
    out = []
    for t in np.linspace(0, m if closed else m - 1, n, endpoint=not closed):
        i = min(int(t), m - 1 if closed else m - 2)
        t -= i
        a, b, c, d = (pick(i + k) for k in (-1, 0, 1, 2))
        out.append(b + .5 * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a))))
    return np.array(out)


def ball(size, at=(0, 0, 0), color='cream', sides=12, rows=8, square=2.0):
    """Size: half width, half depth, half height. Square over 2 makes it a soft box."""
    size = (size,) * 3 if np.isscalar(size) else size
    sides, rows = fine(sides), fine(rows)
    power = lambda a: math.copysign(abs(a) ** (2 / square), a)
    loops = []
    for i in range(rows + 1):
        u = math.pi * (i / rows - .5)
        r, z = power(math.cos(u)), power(math.sin(u))
        ring = [(r * power(math.cos(a)), r * power(math.sin(a)), z)
                for a in (2 * math.pi * j / sides for j in range(sides))]
        loops.append(np.array([(0, 0, z)] if i in (0, rows) else ring) * size + at)
    return loft(loops, color)


def tube(points, radius, color='cream', sides=8, rows=8, flat=1.0, up=(0, 0, 1), tips=True):
    """A soft rope through the points. Radius: a number, or one for each point. Flat < 1: a leaf."""
    sides, rows = (fine(sides), fine(rows)) if min(sides, rows) > 3 else (sides, rows)
    path = curve(points, rows)
    r = np.interp(np.linspace(0, 1, rows), np.linspace(0, 1, np.size(radius)), np.atleast_1d(radius))
    loops, side = [], None
    for i, p in enumerate(path):
        d = Vector(path[min(i + 1, rows - 1)] - path[max(i - 1, 0)]).normalized()
        s = d.cross(Vector(up)) if side is None else side - d * side.dot(d)
        side = (s if s.length > 1e-4 else d.cross(Vector((1, 0, 0)))).normalized()
        top = side.cross(d)

        def ring(at, size):
            return np.array([at + np.array(side) * size * math.cos(a) + np.array(top) * size * flat * math.sin(a)
                             for a in (-2 * math.pi * j / sides for j in range(sides))])
        if i == 0:
            if tips:
                loops += [np.array([p - np.array(d) * r[0] * .8]), ring(p - np.array(d) * r[0] * .45, r[0] * .75)]
        loops.append(ring(p, r[i]))
        if i == rows - 1 and tips:
            loops += [ring(p + np.array(d) * r[-1] * .45, r[-1] * .75), np.array([p + np.array(d) * r[-1] * .8])]
    return loft(loops, color)


def rounded(points, radius, steps=3):
    """An outline (against the clock) with its corners rounded."""
    p, out = np.array(points, float), []
    for i in range(len(p)):
        a, b, c = p[i - 1], p[i], p[(i + 1) % len(p)]
        u, v = (a - b) / np.linalg.norm(a - b), (c - b) / np.linalg.norm(c - b)
        for t in np.linspace(0, 1, steps):
            out.append(b + radius * (u * (1 - t) ** 2 + v * t ** 2))
    return np.array(out)


def oblong(wide, high, radius=.05, steps=3):
    x, y = wide / 2, high / 2
    return rounded([(-x, -y), (x, -y), (x, y), (-x, y)], radius, steps)


def inset(outline, much):
    p = np.array(outline, float)
    d = np.roll(p, -1, 0) - np.roll(p, 1, 0)
    d /= np.maximum(np.linalg.norm(d, axis=1), 1e-9)[:, None]
    return p + np.stack([-d[:, 1], d[:, 0]], 1) * much


def cushion(outline, height, color='cream', round=.08, steps=2, levels=(), under=False):
    """An outline on the ground pulled up, its upper edge round (and the lower one with `under`)."""
    at = lambda much, z: np.column_stack([inset(outline, much), np.full(len(outline), z)])
    arc = [(round * (1 - math.cos(a)), round * math.sin(a)) for a in np.linspace(0, math.pi / 2, steps + 1)]
    low = [at(m, round - z) for m, z in arc[::-1]] if under else [at(0, 0)]
    return loft(low + [at(0, z) for z in levels] + [at(m, height - round + z) for m, z in arc], color, (under, True))


def block(x, y, z, color='cream', round=.08, at=(0, 0, 0), levels=(), steps=2):
    """A box nobody can hurt himself on; it stands on `at`."""
    round = min(round, z / 2.01, x / 4, y / 4)
    return cushion(oblong(x, y, min(round * 1.3, x / 2.5, y / 2.5)), z, color, round, steps, levels, True).move(*at)


def spin(profile, color='cream', sides=10):
    """Pots, lids, lamps: (radius, height) from below to above."""
    return loft([np.array([(x, y, z) for x, y in oval(0, 0, r, r, sides)]) for r, z in profile], color)


def patch(outline, color, rings=1):
    """A flat piece facing the front (x, z), to be draped over something."""
    p, rings = np.array(outline, float), max(1, round(rings * FINE))
    mid = p.mean(0)
    loops = [np.column_stack([q[:, 0], np.zeros(len(q)), q[:, 1]])
             for q in (mid + (p - mid) * (1 - i / (rings + 1)) for i in range(rings + 1))]
    return loft(loops, color, (False, True))


def oval(x, z, rx, rz, n=12):
    return [(x + rx * math.cos(a), z + rz * math.sin(a)) for a in (2 * math.pi * i / fine(n) for i in range(fine(n)))]


def tree(shape):
    return BVHTree.FromPolygons([tuple(p) for p in shape.v], shape.f)


def drape(shape, onto, way=(0, 1, 0), lift=.008, dome=0.0, thick=0.0):
    """Lay a shape on a surface: each point travels along `way` until it lands. Dome: how much the middle swells. Thick:
    how much a tube keeps of its depth; without any its front and back lie in each other, and both show in pieces."""
    surface, way = tree(onto), Vector(way).normalized()
    mid = shape.v.mean(0)
    far = np.linalg.norm(shape.v - mid, axis=1).max()
    size = np.abs(shape.v - mid).max(0) + 1e-9
    out = []
    for p in shape.v:
        hit = surface.ray_cast(Vector(p) - way * 3, way)[0] or Vector(p)
        r = min(1, np.linalg.norm((p - mid) / size)) if far else 0
        out.append(hit - way * (lift + dome * math.sqrt(max(0, 1 - r * r)) - thick * way.dot(p)))
    shape.v = np.array(out)
    return shape


def land(box, step, layers, height=lambda x, y: 0):
    """Ground over box (x0, y0, x1, y1). Layers, topmost first: (inside, color); inside(x, y) is the distance to the
    layer's edge, positive within it; color is a name or fn(x, y, distance). Triangles are cut along the edges."""
    x0, y0, x1, y1 = box
    nx, ny = round((x1 - x0) / step), round((y1 - y0) / step)
    points = [(x0 + i * step, y0 + j * step) for j in range(ny + 1) for i in range(nx + 1)]
    rest = []
    for j in range(ny):
        for i in range(nx):
            a = j * (nx + 1) + i
            b, c, d = a + 1, a + nx + 2, a + nx + 1
            rest += [(a, b, c), (a, c, d)] if (i + j) % 2 else [(a, b, d), (b, c, d)]
    faces, colors = [], []
    for inside, color in layers:
        far, cuts, left, mine = {}, {}, [], []

        def at(i):
            if i not in far:
                far[i] = inside(*points[i])
            return far[i]

        def cut(a, b):
            key = (min(a, b), max(a, b))
            if key not in cuts:
                (low, one), (high, two) = (0, at(a)), (1, at(b))
                for _ in range(5):                                   # nearer to the edge each time
                    t = low + (high - low) * min(.95, max(.05, one / (one - two)))
                    here = tuple(p + (q - p) * t for p, q in zip(points[a], points[b]))
                    now = inside(*here)
                    if abs(now) < 1e-3:
                        break
                    low, one, high, two = (t, now, high, two) if (now > 0) == (one > 0) else (low, one, t, now)
                points.append(here)
                cuts[key] = len(points) - 1
                far[cuts[key]] = 0.0
            return cuts[key]
        for t in rest:
            within = [at(i) > 0 for i in t]
            if sum(within) in (0, 3):
                (mine if within[0] else left).append(t)
                continue
            k = within.index(sum(within) == 1)                       # the corner that is alone
            a, b, c = t[k], t[(k + 1) % 3], t[(k + 2) % 3]
            m, n = cut(a, b), cut(a, c)
            one, two = (mine, left) if within[k] else (left, mine)
            one.append((a, m, n))
            two += [(m, b, c), (m, c, n)]
        faces += mine
        colors += [np.array([rgb(color(*points[i], at(i)) if callable(color) else color) for i in t]) for t in mine]
        rest = left
    used = sorted({i for f in faces for i in f})
    new = {i: k for k, i in enumerate(used)}
    out = Shape([(*points[i], height(*points[i])) for i in used], [[new[i] for i in f] for f in faces])
    out.c = colors
    return out


# ---- soft shadows

def shade(shape, others=(), ground=0.0, reach=.6, much=1.0, rays=40):
    """Darken the colours where little light of the sky arrives: below, in corners, near the ground."""
    solid, normals = tree(join(shape, *others)), shape.normals()
    r = np.random.RandomState(5)
    ways = r.normal(size=(rays, 3))
    ways /= np.linalg.norm(ways, axis=1)[:, None]
    dark = np.zeros(len(shape.v))
    for i, (p, n) in enumerate(zip(shape.v, normals)):
        start = Vector(p + n * .012)
        for d in ways + n * 1.02:                       # more rays along the normal, none into the surface
            d = Vector(d).normalized()
            far = solid.ray_cast(start, d, reach)[3]
            if ground is not None and d.z < -1e-3 and start.z > ground - .02:
                down = max(0, start.z - ground) / -d.z
                far = min(down, reach if far is None else far)
            if far is not None:
                dark[i] += (1 - far / reach) / rays
    tint = 1 - np.clip(dark * 1.5 * much, 0, 1)[:, None] * (1 - np.array(SHADOW))
    for f, c in zip(shape.f, shape.c):
        c *= tint[list(f)]
    return shape


# ---- objects, bones, actions

def clear():
    bpy.ops.wm.read_factory_settings(use_empty=True)
    bpy.context.scene.render.fps = 30


def build(shape, name, rig=None):
    """Make the object. Points are doubled where two colours meet: this exporter only keeps colours of points."""
    normals, index, source, colors, faces = shape.normals(), {}, [], [], []
    for f, c in zip(shape.f, shape.c):
        face = []
        for i, color in zip(f, c.clip(0, 1)):
            key = (i, *(color * 400).round())
            if key not in index:
                index[key] = len(source)
                source.append(i)
                colors.append((*color, 1))
            face.append(index[key])
        faces.append(face)
    mesh = bpy.data.meshes.new(name)
    mesh.from_pydata([tuple(shape.v[i]) for i in source], [], faces)
    mesh.color_attributes.new('Color', 'FLOAT_COLOR', 'POINT').data.foreach_set('color', np.ravel(colors))
    mesh.polygons.foreach_set('use_smooth', [True] * len(faces))
    mesh.use_auto_smooth, mesh.auto_smooth_angle = True, math.pi
    mesh.normals_split_custom_set_from_vertices([tuple(normals[i]) for i in source])
    mesh.materials.append(material())
    if 'glow' in shape.w and not rig:                                # the shader finds it in the texture's place
        much = [float(shape.w['glow'][i]) for i in source]
        mesh.uv_layers.new(name='Point').data.foreach_set('uv', [c for loop in mesh.loops for c in (much[loop.vertex_index], 0)])
    obj = bpy.data.objects.new(name, mesh)
    bpy.context.collection.objects.link(obj)
    if rig:
        for bone, weights in shape.w.items():
            group = obj.vertex_groups.new(name=bone)
            for k, i in enumerate(source):
                if weights[i] > .01:
                    group.add([k], float(weights[i]), 'REPLACE')
        obj.parent = rig
        obj.modifiers.new('rig', 'ARMATURE').object = rig
    return obj


def skeleton(name, bones):
    """bones: {name: (parent, place)}. All rest without rotation, so a pose is read in the model's own axes."""
    rig = bpy.data.objects.new(name, bpy.data.armatures.new(name))
    bpy.context.collection.objects.link(rig)
    bpy.context.view_layer.objects.active = rig
    bpy.ops.object.mode_set(mode='EDIT')
    for bone, (parent, place) in bones.items():
        b = rig.data.edit_bones.new(bone)
        b.head, b.tail = place, Vector(place) + Vector((0, .08, 0))
        b.parent = rig.data.edit_bones[parent] if parent else None
    bpy.ops.object.mode_set(mode='OBJECT')
    rig.animation_data_create()
    return rig


def act(rig, name, seconds, pose, step=2, growing=(), jumping=()):
    """Record an action at 30 frames a second: pose(t), t from 0 to 1, gives {bone: (move, turn in degrees)}, and for
    bones that grow and shrink a third value, their size. Those that jump have nothing between two poses."""
    action = bpy.data.actions.new(name)
    action.use_fake_user, action.id_root = True, 'OBJECT'          # without the second it is not exported
    last = round(seconds * 30)
    frames = list(range(0, last, step)) + [last]
    poses = [pose(f / last) for f in frames]
    for bone in rig.data.bones.keys():
        moves, turns, sizes, old = [], [], [], None
        for p in poses:
            move, turn, *size = p.get(bone, ((0, 0, 0), (0, 0, 0)))
            sizes.append(size[0] if size else (1, 1, 1))
            q = Euler([math.radians(a) for a in turn]).to_quaternion()
            if old and old.dot(q) < 0:
                q.negate()
            old = q
            moves.append(move)
            turns.append(q)
        for path, values in (('location', moves), ('rotation_quaternion', turns), ('scale', sizes)):
            if path == 'scale' and bone not in growing:
                continue
            keys = list(zip(frames, values))
            if all(math.dist(v, values[0]) < 1e-4 for v in values):
                keys = [keys[0], keys[-1]]                           # a bone that holds still still says where
            for k in range(len(values[0])):
                line = action.fcurves.new(f'pose.bones["{bone}"].{path}', index=k, action_group=bone)
                line.keyframe_points.add(len(keys))
                line.keyframe_points.foreach_set('co', [c for f, v in keys for c in (f, v[k])])
                for key in line.keyframe_points:
                    key.interpolation = 'CONSTANT' if bone in jumping else 'LINEAR'
    return action


def frozen(obj, action=None, t=0.0, at=(0, 0, 0), turn=0.0, size=1.0):
    """A still copy of a rigged object at a moment of an action, for pictures."""
    rig = obj.parent
    for bone in rig.pose.bones:
        bone.matrix_basis = Matrix()
    if action:
        rig.animation_data.action = bpy.data.actions[action]
        bpy.context.scene.frame_set(round(t * bpy.data.actions[action].frame_range[1]))
    deps = bpy.context.evaluated_depsgraph_get()
    still = bpy.data.objects.new(obj.name + ' still', bpy.data.meshes.new_from_object(obj.evaluated_get(deps)))
    still.matrix_world = Matrix.Translation(at) @ Matrix.Rotation(math.radians(turn), 4, 'Z') @ Matrix.Scale(size, 4)
    bpy.context.collection.objects.link(still)
    return still


def export(objects, path, texcoords=False):
    """Write objects (a rig brings its actions) as .glb."""
    bpy.ops.object.select_all(action='DESELECT')
    for o in objects:
        o.select_set(True)
    moving = any(o.type == 'ARMATURE' for o in objects)
    os.makedirs(os.path.dirname(os.path.abspath(path)), exist_ok=True)
    bpy.ops.export_scene.gltf(
        filepath=path, export_format='GLB', use_selection=True, export_materials='NONE', export_texcoords=texcoords,
        export_colors=True, export_animations=moving, export_force_sampling=False, export_nla_strips=True,
        export_skins=moving, export_morph=False)


# ---- pictures

def material():
    """The shading of the game's shaders (ShaderSource.cpp), as nodes."""
    if 'look' in bpy.data.materials:
        return bpy.data.materials['look']
    m = bpy.data.materials.new('look')
    m.use_nodes = True
    nodes, links = m.node_tree.nodes, m.node_tree.links
    nodes.clear()

    def node(kind, *inputs, out=0, **settings):
        n = nodes.new('ShaderNode' + kind)
        for k, v in settings.items():
            setattr(n, k, v)
        for slot, v in zip(n.inputs, inputs):
            if isinstance(v, bpy.types.NodeSocket):
                links.new(v, slot)
            elif v is not None:
                slot.default_value = v
        return n.outputs[out]

    num = lambda op, a, b=0.0: node('Math', a, b, operation=op)
    vec = lambda op, a, b: node('VectorMath', a, b, operation=op)
    size = lambda v, s: node('VectorMath', v, None, None, s, operation='SCALE')
    color = node('VertexColor', layer_name='Color')
    normal = node('NewGeometry', out=1)
    lit = node('VectorMath', normal, tuple(SUN), operation='DOT_PRODUCT', out=1)
    lit = node('MapRange', lit, -.25, .65, 0.0, 1.0, interpolation_type='SMOOTHSTEP')
    up = node('SeparateXYZ', normal, out=2)
    rim = num('POWER', node('LayerWeight', .5, out=1), 3.0)
    rim = num('MULTIPLY', rim, node('Math', up, .2, .45, operation='MULTIPLY_ADD'))
    base = vec('ADD', vec('MULTIPLY', color, COOL), size(RIM, rim))
    warm = size(vec('MULTIPLY', color, tuple(w - c for w, c in zip(WARM, COOL))), lit)
    direct = node('BsdfDiffuse', warm, 0.0, tuple(SUN))
    links.new(node('CombineXYZ', *SUN), nodes[-2].inputs['Normal'])
    both = node('AddShader', direct, node('Emission', base, 1.0))
    out = nodes.new('ShaderNodeOutputMaterial')
    links.new(both, out.inputs[0])
    return m


def preview(path, look_at=(0, 0, .5), width=3.0, down=36.0, around=0.0, size=(960, 540), samples=32,
            sky='#bfe9f2', flat=False, cut_out=False):
    """A picture from the game's camera: from above at a slant, with a long lens. Width: how much fits across."""
    scene = bpy.context.scene
    for o in [o for o in scene.objects if o.type in ('CAMERA', 'LIGHT')]:
        bpy.data.objects.remove(o)
    camera = bpy.data.objects.new('camera', bpy.data.cameras.new('camera'))
    camera.data.angle = math.radians(24)
    away = width / 2 / math.tan(math.radians(12))
    turn = Euler((math.radians(90 - down), 0, math.radians(around)))
    camera.location = Vector(look_at) + turn.to_matrix() @ Vector((0, 0, away))
    camera.rotation_euler = turn
    camera.data.clip_end = away * 4
    if flat:
        camera.data.type, camera.data.ortho_scale = 'ORTHO', width
    light = bpy.data.objects.new('sun', bpy.data.lights.new('sun', 'SUN'))
    light.data.energy, light.data.angle = math.pi, math.radians(5)
    light.rotation_euler = SUN.to_track_quat('Z', 'Y').to_euler()
    for o in (camera, light):
        scene.collection.objects.link(o)
    scene.camera = camera
    scene.world = scene.world or bpy.data.worlds.new('world')
    scene.world.use_nodes = True
    scene.world.node_tree.nodes['Background'].inputs[0].default_value = (*rgb(sky), 1)
    scene.world.cycles_visibility.diffuse = False
    scene.render.engine = 'CYCLES'
    scene.cycles.samples, scene.cycles.use_denoising, scene.cycles.max_bounces = samples, False, 0
    scene.view_settings.view_transform = 'Standard'
    scene.render.resolution_x, scene.render.resolution_y = size
    scene.render.film_transparent = cut_out
    scene.render.image_settings.color_mode, scene.render.image_settings.compression = 'RGBA' if cut_out else 'RGB', 90
    scene.render.filepath = os.path.abspath(path)
    bpy.ops.render.render(write_still=True)
