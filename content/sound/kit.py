"""The sound kit of Tavro: write music in a few lines, build effects in layers.

Music:    piece = Piece("name", key="C", tempo=100); part = piece.section("I | vi | IV | V")
          part.melody(...), part.counter(...), part.chords(...), part.bass(...), part.drums(...); piece.save()
Effects:  @effect(-16) over a function that returns mix((0, wood("C5")), (0.05, glass("G5"), -6)); make_effects()

Needs: fluidsynth, fluid-soundfont-gm, opus-tools, python3-numpy, python3-scipy, python3-mido.
"""
import functools
import os
import re
import shutil
import subprocess
import sys
import tempfile
from collections import namedtuple
from concurrent.futures import ThreadPoolExecutor

import mido
import numpy as np
from scipy import fft, ndimage, signal
from scipy.io import wavfile

RATE = 48000
SOUNDFONT = os.environ.get("SOUNDFONT", "/usr/share/sounds/sf2/FluidR3_GM.sf2")
HERE = os.path.dirname(os.path.abspath(__file__))
OUT = os.path.join(HERE, "../../build/sound")            # for listening
GAME = os.path.join(HERE, "../bundles/sounds")           # what addresses.txt names
MUSIC_LUFS, PEAK = -18.0, -2.0            # PEAK leaves room for what the codec adds

# ---------------------------------------------------------------- notes and chords

SCALES = {"major": (0, 2, 4, 5, 7, 9, 11), "minor": (0, 2, 3, 5, 7, 8, 10)}
CHORDS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "m7": (0, 3, 7, 10), "M7": (0, 4, 7, 11),
          "6": (0, 4, 7, 9), "m6": (0, 3, 7, 9), "9": (0, 4, 7, 14), "m9": (0, 3, 7, 14),
          "sus": (0, 5, 7), "msus": (0, 5, 7), "7sus": (0, 5, 7, 10), "mo": (0, 3, 6), "mo7": (0, 3, 6, 10)}
ROMAN = {"i": 0, "ii": 1, "iii": 2, "iv": 3, "v": 4, "vi": 5, "vii": 6}
Chord = namedtuple("Chord", "root tones bass start end name")


def pitch(name):
    """'C4' -> 60; numbers pass through."""
    if not isinstance(name, str):
        return name
    letter, sign, octave = re.fullmatch(r"([A-G])([#b]?)(-?\d)", name).groups()
    return "C D EF G A B".index(letter) + {"#": 1, "b": -1, "": 0}[sign] + 12 * (int(octave) + 1)


def hertz(note):
    return note if isinstance(note, float) else 440 * 2 ** ((pitch(note) - 69) / 12)


# ---------------------------------------------------------------- the orchestra

# program: number in the SoundFont; low, high: comfortable range; pan: -1 left, 1 right; room: share of reverb;
# cut: removes the lows below (Hz); air: dB above 5 kHz; ring: how long a note lasts beside its written length;
# breath: for blown and bowed ones, which swell and tremble: how many seconds early they start, as they speak slowly
Instrument = namedtuple("Instrument", "program low high pan room cut air ring breath", defaults=(0, .25, 120, 0, 1, 0))
INSTRUMENTS = {
    "marimba":   Instrument(12, "C3", "C7", -.15, .22, 110, 1, 1.5),
    "kalimba":   Instrument(108, "C4", "C7", .15, .30, 180, 0, 1.6),
    "vibes":     Instrument(11, "F3", "F6", .25, .32, 180, -1, 1.3),
    "celesta":   Instrument(8, "C4", "C8", .30, .38, 250, -1, 1.5),
    "glock":     Instrument(9, "G5", "C8", .35, .40, 400, -4, 1.5),
    "harp":      Instrument(46, "C3", "G6", -.35, .35, 120, 0, 2.0),
    "guitar":    Instrument(24, "E2", "B5", -.35, .20, 130, 1, 1.4),
    "ukulele":   Instrument(24, "G3", "C6", .35, .18, 260, 3, .8),
    "pizzicato": Instrument(45, "C3", "E6", .30, .32, 130, 0, 1.0),
    "piano":     Instrument(0, "A1", "C7", -.10, .28, 90, -3, 1.15),
    "flute":     Instrument(73, "C4", "C7", .08, .32, 220, 0, .95, .045),
    "recorder":  Instrument(74, "C4", "D7", .10, .30, 250, -2, .92, .025),
    "clarinet":  Instrument(71, "D3", "C6", -.20, .30, 140, 0, .96, .025),
    "bassoon":   Instrument(70, "C2", "D5", -.25, .28, 80, 0, .85, .03),
    "horn":      Instrument(60, "C3", "F5", -.30, .40, 110, 0, .95, .1),
    "accordion": Instrument(21, "F3", "E6", .25, .24, 180, -3, .94, .025),
    "strings":   Instrument(49, "C3", "E6", 0, .42, 160, -2, 1.02, .12),
    "cello":     Instrument(42, "C2", "A4", -.15, .35, 80, 0, .98, .11),
    "bass":      Instrument(32, "E1", "C4", 0, .06, 35, -2, .9),
    "softbass":  Instrument(35, "E1", "C4", 0, .08, 35, -5, .95),
}
# name: (key, kit, pan, loudness beside the melody in dB)
DRUMS = {"kick": (36, 40, 0, -13), "brush": (38, 40, .1, -17), "swirl": (39, 40, .1, -20), "hat": (42, 40, .25, -20),
         "ride": (51, 40, -.25, -21), "rim": (37, 0, .15, -19), "shaker": (82, 0, .4, -17), "cabasa": (69, 0, -.4, -19),
         "tambourine": (54, 0, .35, -20), "triangle": (81, 0, -.45, -23), "block": (76, 0, -.3, -18),
         "lowblock": (77, 0, -.2, -17), "bongo": (60, 0, -.25, -17), "lowbongo": (61, 0, -.15, -16),
         "conga": (63, 0, .2, -16), "lowconga": (64, 0, .25, -15), "clap": (39, 0, .1, -19), "tom": (45, 40, -.1, -14)}
# how loud each part stands beside the melody (dB)
BALANCE = {"melody": 0, "double": -5, "counter": -5.5, "chords": -6.5, "bass": -4.5}

# ---------------------------------------------------------------- composing

Note = namedtuple("Note", "beat length pitch force")


class Piece:
    """A piece of music. loop=False gives it a natural end, and rest seconds of silence after that; hush=(bar, dB) makes
    it softer from there on."""

    def __init__(self, name, key="C", tempo=100, beats=4, swing=0.0, loop=True, room=1.6, hush=None, rest=0, lufs=MUSIC_LUFS):
        self.hush, self.rest, self.lufs = hush, rest, lufs
        self.name, self.tempo, self.beats, self.swing, self.loop, self.room = name, tempo, beats, swing, loop, room
        self.tonic = pitch(key.rstrip("m") + "4")
        self.scale = SCALES["minor" if key.endswith("m") else "major"]
        self.length, self.tracks, self.harmony, self.random = 0, {}, [], np.random.default_rng(len(name) * 7 + tempo)

    def section(self, chords):
        """Appends a part: bars split by |, the chords of a bar share it evenly."""
        return Section(self, chords)

    def degree(self, text):
        """'5' fifth note of the scale, '5,' an octave lower, "5'" higher, '#4' raised, 'b7' lowered."""
        sign, step, octave = re.fullmatch(r"([#b]?)([1-9])([',]*)", text).groups()
        step = int(step) - 1
        return (self.tonic + self.scale[step % 7] + 12 * (step // 7) + {"#": 1, "b": -1, "": 0}[sign]
                + 12 * (octave.count("'") - octave.count(",")))

    def chord(self, text, start, end):
        sign, roman, kind, bass = re.fullmatch(r"([#b]?)([IViv]+)([^/]*)(?:/([#b]?\d))?", text).groups()
        root = self.scale[ROMAN[roman.lower()]] + {"#": 1, "b": -1, "": 0}[sign] + self.tonic
        tones = CHORDS[("m" if roman.islower() else "") + kind]
        return Chord(root % 12, tuple((root + t) % 12 for t in tones),
                     self.degree(bass) % 12 if bass else root % 12, start, end, text)

    def add(self, part, instrument, notes):
        self.tracks.setdefault((part, instrument), []).extend(notes)

    def seconds(self, beat):
        whole, rest = divmod(beat, 1)
        if self.swing:                                    # off-beats come a little late
            middle = .5 + self.swing / 2
            rest = rest * 2 * middle if rest < .5 else middle + (rest - .5) * 2 * (1 - middle)
        return (whole + rest) * 60 / self.tempo

    def render(self):
        """Stereo sound of the whole piece; also keeps every part in self.stems for a look."""
        size = int(round(self.seconds(self.length) * RATE / 480)) * 480
        total = size if self.loop else size + 4 * RATE
        with ThreadPoolExecutor() as pool:
            sounds = list(pool.map(lambda t: play(self, *t), self.tracks.items()))
        self.stems, spectrum = {}, 0
        room = fft.rfft(room_sound(self.room, total), axis=0)
        for ((part, name), gain), sound in zip(((k, levels(k)) for k in self.tracks), sounds):
            stem = fold(sound, total, self.loop)
            voice = INSTRUMENTS.get(name, Instrument(0, 0, 0, 0, .22, 90 if name in ("kick", "tom") else 200, -2))
            stem = limit(stem * 10 ** ((gain - loudness(stem)) / 20), gain + (24 if part == "drums" else 14), self.loop)
            tones = fft.rfft(stem, axis=0) * colour(total, voice.cut, voice.air)[:, None]
            tones = tones * (1 + voice.room * room)
            self.stems[part, name] = fft.irfft(tones, total, axis=0)
            spectrum = spectrum + tones
        spectrum *= colour(total, 30, 3)[:, None]             # a little light over the whole
        sound = master(fft.irfft(spectrum, total, axis=0), self.lufs, self.loop)
        if self.hush:
            bar, level = self.hush
            steps = np.clip(np.arange(len(sound)) / RATE - self.seconds(bar * self.beats) + .8, 0, 1)
            sound *= 10 ** (level * steps / 20)[:, None]
        return np.concatenate([sound, np.zeros((self.rest * RATE, 2))])

    def save(self):
        for line in self.problems():
            print(f"  {self.name}: {line}")
        return write(self.name, self.render())

    # -------- rules of good writing, checked on every save

    def problems(self):
        found, lines = [], {}
        for (part, name), notes in self.tracks.items():
            if part == "drums":
                continue
            low, high = pitch(INSTRUMENTS[name].low), pitch(INSTRUMENTS[name].high)
            odd = [n for n in notes if not low <= n.pitch <= high]
            if odd:
                found.append(f"{name}: {len(odd)} notes out of range, first in bar {int(odd[0].beat // self.beats) + 1}")
            for n in notes:
                if part in ("melody", "counter", "bass"):
                    for beat in range(int(np.ceil(n.beat)), int(np.ceil(n.beat + n.length))):
                        lines.setdefault(part, {}).setdefault(beat, []).append(n)
        for c in self.harmony:
            for part in ("melody", "counter"):
                for n in lines.get(part, {}).get(int(c.start), []):
                    if n.length >= 1 and n.pitch % 12 not in c.tones and any((n.pitch - t) % 12 == 1 for t in c.tones):
                        found.append(f"bar {int(c.start // self.beats) + 1}: {part} rubs against {c.name}")
        before = None
        for beat in range(0, int(self.length)):
            top, low, other = (lines.get(p, {}).get(beat) for p in ("melody", "bass", "counter"))
            if top and other and beat % 2 == 0 and abs(top[0].pitch - other[0].pitch) % 12 in (1, 11):
                found.append(f"bar {beat // self.beats + 1}: melody and counter clash on beat {beat % self.beats + 1}")
            if not top:
                before = None
            elif low:
                now = top[0].pitch, low[0].pitch
                if before and (now[0] - before[0]) * (now[1] - before[1]) > 0 and \
                        (now[0] - now[1]) % 12 == (before[0] - before[1]) % 12 == 7:
                    found.append(f"bar {beat // self.beats + 1}: parallel fifths, beat {beat % self.beats + 1}")
                before = now
        return found


class Section:
    def __init__(self, piece, chords):
        self.piece, self.start, self.harmony = piece, piece.length, []
        bars = [b.split() for b in chords.strip(" |\n").split("|")]
        for bar, names in enumerate(bars):
            for i, name in enumerate(names):
                at, share = self.start + bar * piece.beats, piece.beats / len(names)
                self.harmony.append(piece.chord(name, at + i * share, at + (i + 1) * share))
        self.bars = len(bars)
        piece.length += self.bars * piece.beats
        piece.harmony += self.harmony

    def steps(self, text, spaced):
        """Lists (beat, length, sign). Signs of a bar share it evenly; '-' holds, '.' rests, 'a/b' halves a step.
        Grooves (not spaced) repeat their bars; after || stands what the last bar of the section plays instead."""
        text, _, last = text.partition("||")
        bars = [b.split() if spaced else list(b.replace(" ", "")) for b in text.strip(" |\n").split("|")]
        if spaced and len(bars) != self.bars:
            raise ValueError(f"{self.piece.name}: {len(bars)} bars of notes over {self.bars} bars of chords: {text.strip()[:40]}")
        found = []
        for bar in range(self.bars):
            signs = bars[bar % len(bars)]
            if last and bar == self.bars - 1:
                signs = last.replace(" ", "")
            size = self.piece.beats / len(signs)
            for i, sign in enumerate(signs):
                at = self.start + bar * self.piece.beats + i * size
                if sign == "-":
                    if found:
                        found[-1][1] += size
                    continue
                halves = sign.split("/")
                found += [[at + k * size / len(halves), size / len(halves), h] for k, h in enumerate(halves)]
        return [f for f in found if f[2] != "."]

    def at(self, beat):
        return next(c for c in self.harmony if c.start <= beat < c.end)

    def melody(self, instrument, text, octave=0, force=0, part="melody"):
        """Notes as steps of the scale: "1 - 3 5 | 6 - 5 -"."""
        notes = []
        for beat, length, sign in self.steps(text, True):
            arc = 7 * np.sin(np.pi * ((beat - self.start) % (4 * self.piece.beats)) / (4 * self.piece.beats))
            notes.append(Note(beat, length, self.piece.degree(sign) + 12 * octave, 78 + arc + force))
        self.piece.add(part, instrument, notes)
        return self

    def double(self, instrument, text, octave=0, force=0):
        """A second instrument along the melody, as a colour."""
        return self.melody(instrument, text, octave, force, "double")

    def counter(self, instrument, text, octave=0, force=0):
        """A second, quieter voice that moves while the melody rests."""
        return self.melody(instrument, text, octave, force - 6, "counter")

    def chords(self, instrument, pattern, around="G4", force=0):
        """Chords, moving as little as possible. a b c d: single notes from low to high, x: all, X: all, stronger."""
        notes, middle, voicing, shapes = [], pitch(around), None, {}
        for c in self.harmony:
            options = []
            for low in range(middle - 11, middle + 4):
                if low % 12 in c.tones:
                    tones = sorted(low + (t - low) % 12 for t in set(c.tones))
                    tones = (tones + [tones[0] + 12])[:4]
                    move = sum(abs(a - b) for a, b in zip(tones, voicing)) if voicing else 0
                    options.append((move + .6 * abs(np.mean(tones) - middle), tones))
            voicing = min(options)[1]
            shapes[c] = voicing
        for beat, length, sign in self.steps(pattern, False):
            chord = self.at(beat)
            tones = shapes[chord]
            chosen = tones if sign in "xX" else [tones["abcd".index(sign)]]
            length = min(length, chord.end - beat)
            notes += [Note(beat + .012 * i * (len(chosen) > 1), length, t, 70 + 10 * (sign == "X") + force)
                      for i, t in enumerate(chosen)]
        self.piece.add("chords", instrument, notes)
        return self

    def bass(self, instrument, pattern, force=0, low="E2"):
        """1 3 5: notes of the chord, 8: the octave, >: a step that leads into the next chord."""
        notes, low = [], pitch(low) - 3
        for beat, length, sign in self.steps(pattern, False):
            c = self.at(beat)
            ground = low + (c.bass - low) % 12
            if sign == ">":
                follow = next((d for d in self.piece.harmony if d.start >= c.end), self.piece.harmony[0])
                goal = low + (follow.bass - low) % 12
                keys = {(self.piece.tonic + s) % 12 for s in self.piece.scale}
                side = -1 if goal >= ground and goal - 2 >= low - 2 else 1
                tone = next(t for t in range(goal + side, goal + 4 * side, side) if t % 12 in keys)
            else:
                want = {"1": c.bass, "8": c.bass, "3": c.tones[1], "5": c.tones[2]}[sign]
                tone = ground + (want - ground) % 12 + 12 * (sign == "8")
                tone -= 12 * (sign == "5" and tone - 12 >= low)
            notes.append(Note(beat, min(length, c.end - beat), tone, 80 + force))
        self.piece.add("bass", instrument, notes)
        return self

    def drums(self, **patterns):
        """shaker="x.xx" and so on; x a stroke, X a strong one, o a soft one."""
        for name, pattern in patterns.items():
            self.piece.add("drums", name, [Note(b, .25, DRUMS[name][0], {"X": 92, "x": 76, "o": 56}[s])
                                           for b, _, s in self.steps(pattern, False)])
        return self


# ---------------------------------------------------------------- playing

LEAD = .25                                                # seconds before the first beat, so that it may come early


def levels(key):
    part, name = key
    return -20 + (DRUMS[name][3] + 2 if part == "drums" else BALANCE[part])


def play(piece, key, notes):
    """One part through FluidSynth, played by a slightly human hand."""
    part, name = key
    hand = np.random.default_rng(sum(map(ord, name + piece.name)))
    voice = INSTRUMENTS.get(name)
    program, pan = (voice.program, voice.pan) if voice else (DRUMS[name][1], DRUMS[name][2])
    channel, events = (9 if part == "drums" else 0), []
    drift, after, follow = 0, {}, {}
    for n in sorted(notes, reverse=True):                # a string struck again stops ringing first
        follow[n], after[n.pitch] = after.get(n.pitch, np.inf), n.beat
    for n in sorted(notes):
        drift = .8 * drift + hand.normal(0, .0025)       # the hand wanders, and comes back
        start = LEAD + piece.seconds(n.beat) + drift + hand.normal(0, .002) - (voice.breath if voice else 0)
        length = (piece.seconds(n.beat + n.length) - piece.seconds(n.beat)) * (voice.ring if voice else 1)
        length = min(length, piece.seconds(min(follow[n], 1e6)) - piece.seconds(n.beat) - .03)
        place = n.beat % piece.beats
        accent = 6 if place < .05 else 2 if place % 1 < .05 else -5
        force = int(np.clip(n.force + accent + hand.normal(0, 3.5), 20, 120))
        events += [(start, 1, mido.Message("note_on", channel=channel, note=int(n.pitch), velocity=force)),
                   (start + max(.06, length), 0, mido.Message("note_off", channel=channel, note=int(n.pitch)))]
        if voice and voice.breath:
            for k in np.linspace(0, 1, max(2, int(length / .06))):
                swell = 100 + 18 * np.sin(np.pi * min(1, k * 1.15)) - 8 * k
                tremble = 42 * np.clip((k * length - .25) / .5, 0, 1)
                events += [(start + k * length * .98, 0, mido.Message("control_change", control=11, value=int(swell))),
                           (start + k * length * .98, 0, mido.Message("control_change", control=1, value=int(tremble)))]
    return synthesize(events, program, pan, channel, LEAD + piece.seconds(piece.length) + 4)


def synthesize(events, program, pan=0, channel=0, seconds=4):
    track, now = mido.MidiTrack(), 0
    setup = [mido.Message("program_change", channel=channel, program=program),
             mido.Message("control_change", channel=channel, control=10, value=int(64 + 60 * pan))]
    end = [(seconds, 2, mido.Message("control_change", channel=channel, control=7, value=100))]
    for at, _, message in [(0, 0, m) for m in setup] + sorted(events + end, key=lambda e: e[:2]):
        tick = int(round(at * 9600))
        track.append(message.copy(time=max(0, tick - now)))
        now = max(now, tick)
    with tempfile.TemporaryDirectory() as folder:
        score, sound = os.path.join(folder, "a.mid"), os.path.join(folder, "a.raw")
        mido.MidiFile(ticks_per_beat=4800, tracks=[track]).save(score)      # 120 beats a minute: 9600 ticks a second
        subprocess.run(["fluidsynth", "-niq", "-R", "0", "-C", "0", "-g", "0.6", "-r", str(RATE), "-O", "float", "-T", "raw",
                        "-o", "synth.dynamic-sample-loading=1", "-o", "synth.polyphony=256", "-F", sound, SOUNDFONT, score],
                       check=True, stdout=subprocess.DEVNULL, stderr=subprocess.DEVNULL)
        return np.fromfile(sound, np.float32).reshape(-1, 2)[:int(seconds * RATE)].astype(float)


def fold(sound, size, loop):
    """Lays what rings on after the end over the beginning: the loop has no seam."""
    out = np.zeros((size, 2))
    lead = int((LEAD - .04) * RATE)                       # the file begins a moment before the first beat
    if not loop:                                          # a jingle has nothing before its beginning
        sound[:lead + 480] *= np.clip((np.arange(lead + 480) - lead) / 480, 0, 1)[:, None]
    places = (np.arange(len(sound)) - lead) % size
    for start in range(0, len(sound), size):
        np.add.at(out, places[start:start + size], sound[start:start + size])
    return out


# ---------------------------------------------------------------- room, colour, loudness

def room_sound(seconds, size):
    """The echo of a small wooden hall: soft, darker as it fades, different left and right."""
    noise = np.random.default_rng(5).normal(size=(int(seconds * RATE * 1.3), 2))
    t = np.arange(len(noise))[:, None] / RATE
    out = 0
    for low, high, share in ((180, 700, 1.0), (700, 2500, .85), (2500, 7000, .5)):
        band = signal.sosfilt(signal.butter(2, (low, high), "band", fs=RATE, output="sos"), noise, axis=0)
        out = out + band * 10 ** (-3 * t / (seconds * share))
    out *= np.minimum(1, t / .012)
    out /= np.sqrt((out ** 2).sum(axis=0))
    hall = np.zeros((size, 2))
    late = int(.018 * RATE)
    count = min(size - late, len(out))
    hall[late:late + count] = out[:count]
    return hall


def colour(size, cut, air):
    f = fft.rfftfreq(size, 1 / RATE)
    return 1 / np.sqrt(1 + (cut / np.maximum(f, 1)) ** 4) * 10 ** (air / 20 / (1 + (5000 / np.maximum(f, 1)) ** 2))


K_WEIGHT = np.array([[1.53512485958697, -2.69169618940638, 1.19839281085285, 1, -1.69065929318241, .73248077421585],
                     [1, -2, 1, 1, -1.99004745483398, .99007225036621]])


def power(sound, window):
    square = (signal.sosfilt(K_WEIGHT, sound, axis=0) ** 2).reshape(len(sound), -1).sum(axis=1)
    total = np.concatenate([[0], np.cumsum(square)])
    size, hop = min(int(window * RATE), len(square)), max(1, int(window * RATE / 4))
    at = np.arange(0, len(square) - size + 1, hop)
    return np.maximum((total[at + size] - total[at]) / size, 1e-12)


def loudness(sound):
    """Loudness in LUFS, quiet stretches left out (ITU-R BS.1770)."""
    blocks = power(sound, .4)
    loud = blocks[blocks > 10 ** ((-70 + .691) / 10)]
    if not len(loud):
        return -70.0
    return -.691 + 10 * np.log10(loud[loud >= loud.mean() / 10].mean())


def true_peak(sound):
    return 20 * np.log10(np.abs(signal.resample_poly(sound, 4, 1, axis=0)).max() + 1e-9)


def limit(sound, ceiling, loop=False):
    """Turns down the highest peaks smoothly, looking ahead; also around the seam of a loop."""
    top, mode = 10 ** (ceiling / 20), "wrap" if loop else "nearest"
    need = np.minimum(1, top / np.maximum(np.abs(sound).max(axis=1), 1e-9))
    gain = ndimage.minimum_filter1d(need, 961, mode=mode)
    return sound * ndimage.uniform_filter1d(ndimage.uniform_filter1d(gain, 481, mode=mode), 481, mode=mode)[:, None]


def master(sound, target, loop=False):
    for _ in range(3):
        sound = limit(sound * 10 ** ((target - loudness(sound)) / 20), PEAK - .3, loop)
    if not loop:
        sound = trim(sound, -36, .8)
    return sound


def trim(sound, floor=-48, fade=.1):
    loud = np.nonzero(np.abs(sound).max(axis=1) > np.abs(sound).max() * 10 ** (floor / 20))[0]
    sound = sound[:loud[-1] + 1].copy()
    fade = min(len(sound) // 3, int(fade * RATE))
    sound[-fade:] *= np.cos(np.linspace(0, np.pi / 2, fade))[:, None] ** 2
    return sound


def addresses(name):
    with open(os.path.join(HERE, "addresses.txt")) as lines:
        return next((words[1:] for words in map(str.split, lines) if words[:1] == [name]), [])


def write(name, sound, rate=96):
    os.makedirs(OUT, exist_ok=True)
    path = os.path.join(OUT, name)
    wavfile.write(path + ".wav", RATE, np.round(np.clip(sound, -1, 1) * 32767).astype(np.int16))
    subprocess.run(["opusenc", "--quiet", "--serial", "1", "--bitrate", str(rate), path + ".wav", path + ".opus"], check=True)
    for address in addresses(name):
        shutil.copy(path + ".opus", os.path.join(GAME, address + ".opus"))
    print(f"{name:22}{len(sound) / RATE:7.2f} s {loudness(sound):7.1f} LUFS {true_peak(sound):6.1f} dBTP")
    return sound


# ---------------------------------------------------------------- effects: layers

chance = np.random.default_rng(11)


def clock(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def curve(seconds, *points):
    """A smooth line through evenly spaced values, e.g. a pitch that bends: curve(.3, 400., 900., 500.)."""
    x = np.linspace(0, len(points) - 1, int(seconds * RATE))
    i = np.minimum(x.astype(int), len(points) - 2)
    s = x - i
    s = s * s * (3 - 2 * s)
    p = np.array(points, float)
    return p[i] * (1 - s) + p[i + 1] * s


def shape(sound, attack=.004, release=.03):
    """Soft edges: no clicks."""
    a, r = max(2, int(attack * RATE)), max(2, int(release * RATE))
    sound = sound.copy()
    sound[:a] *= np.sin(np.linspace(0, np.pi / 2, a)) ** 2
    sound[-r:] *= np.cos(np.linspace(0, np.pi / 2, r)) ** 2
    return sound


def struck(note, seconds, partials):
    """A struck body: partials are (ratio, strength, share of the ringing time)."""
    t, f = clock(seconds), hertz(note)
    out = sum(g * np.sin(2 * np.pi * f * r * t) * 10 ** (-3 * t / (seconds * d)) for r, g, d in partials if f * r < 18000)
    return shape(out, .0015, seconds * .2)


def wood(note, seconds=.35, hard=.5):
    tap = noise(.02, 1800., 1200.) * np.exp(-clock(.02) * 400) * hard * .5
    out = struck(note, seconds, ((1, 1, 1), (3.93, .35 * hard, .35), (9.6, .18 * hard, .12)))
    out[:len(tap)] += tap
    return out


def glass(note, seconds=.9):
    return struck(note, seconds, ((1, 1, 1), (1.003, .4, .9), (2.76, .3, .5), (5.4, .14, .25), (8.9, .06, .12)))


def bell(note, seconds=1.4):
    return struck(note, seconds, ((.5, .25, 1), (1, 1, .9), (2, .45, .6), (3.01, .2, .4), (4.2, .14, .3), (6.8, .05, .15)))


def tone(pitches, harmonics=(1,)):
    """A voice along a line of frequencies made by curve()."""
    phase = 2 * np.pi * np.cumsum(pitches) / RATE
    return sum(g * np.sin(phase * (i + 1)) for i, g in enumerate(harmonics))


def bubble(note, seconds=.09, rise=1.8):
    f = hertz(note)
    return shape(tone(curve(seconds, f, f * rise)) * np.exp(-clock(seconds) * 3 / seconds), .003, seconds * .3)


def thump(note="C2", seconds=.3, drop=2.5):
    f = hertz(note) * (1 + (drop - 1) * np.exp(-clock(seconds) * 45))
    return shape(tone(f, (1, .25, .1)) * np.exp(-clock(seconds) * 5 / seconds), .002, seconds * .3)


def noise(seconds, centre, width):
    """Filtered noise; centre and width (Hz) may be lines made by curve()."""
    size, hop = 1024, 256
    count = int(seconds * RATE)
    out, f = np.zeros(count + 2 * size), fft.rfftfreq(size, 1 / RATE)
    window = np.hanning(size + 1)[:-1]
    raw = chance.normal(size=len(out))
    for at in range(0, count + size, hop):
        i = min(max(at - size // 2, 0), count - 1)
        c, w = (v[i] if np.ndim(v) else v for v in (centre, width))
        out[at:at + size] += window * fft.irfft(fft.rfft(raw[at:at + size] * window) * np.exp(-.5 * ((f - c) / w) ** 2), size)
    out = out[size:size + count]
    return out / (np.sqrt(np.mean(out ** 2)) * 3 + 1e-9)


def whoosh(seconds=.4, start=500., top=2500., end=900.):
    line = curve(seconds, start, top, end)
    return noise(seconds, line, line * .35) * curve(seconds, 0, 1, 0)


def sparkle(count=8, seconds=.5, low=6, high=14):
    """Small lights from the notes that fit every piece."""
    return mix(*((seconds * (i + chance.random() * .6) / count, glass(SERIES[int(chance.integers(low, high))] + 12, .35),
                  -8 - 8 * i / count, chance.uniform(-.7, .7)) for i in range(count)))


def voice(pitches, opening, nasal=.3, air=.05):
    """A small animal voice: opening runs from 0 (closed, 'm') over .5 ('ee-a') to 1 ('ow')."""
    seconds = len(pitches) / RATE
    first = np.interp(opening, (0, .5, 1), (350, 1150, 700))
    second = np.interp(opening, (0, .5, 1), (1500, 2500, 1250))
    wobble = pitches * (1 + .006 * np.sin(2 * np.pi * 6.2 * clock(seconds)[:len(pitches)]))
    phase, out = 2 * np.pi * np.cumsum(wobble) / RATE, 0
    for k in range(1, 22):
        f = k * wobble
        body = np.exp(-.5 * ((f - first) / 330) ** 2) + .55 * np.exp(-.5 * ((f - second) / 480) ** 2) \
            + .10 * np.exp(-.5 * ((f - 4200) / 900) ** 2) + nasal * (k == 1) * .6
        out = out + body * np.sin(phase * k + k * k * .3) * (f < 12000) / k ** .35
    return out + air * noise(seconds, 3200., 1600.)[:len(out)]


@functools.lru_cache(None)
def sampled(instrument, note, seconds=.6, force=90):
    """One note of an instrument of the SoundFont."""
    on = mido.Message("note_on", note=pitch(note), velocity=force)
    off = mido.Message("note_off", note=pitch(note))
    out = synthesize([(0, 1, on), (seconds, 0, off)], INSTRUMENTS[instrument].program, 0, 0, seconds + .8)
    out = out.mean(axis=1) / np.abs(out).max()
    return shape(out[np.argmax(np.abs(out) > .1):], .001, .2)


# C D E G A over three octaves: in tune in C, F and G major and in A, D and E minor
SERIES = [pitch(n) for n in "E4 G4 A4 C5 D5 E5 G5 A5 C6 D6 E6 G6 A6 C7".split()]


def mix(*layers):
    """Layers are (seconds, sound[, dB[, pan]]); gives a stereo sound."""
    parts = [(int(l[0] * RATE), l[1], *(l[2:] + (0, 0))[:2]) for l in layers]
    out = np.zeros((max(at + len(s) for at, s, _, _ in parts), 2))
    for at, sound, gain, pan in parts:
        sound = sound if sound.ndim == 2 else sound[:, None] * np.cos((np.array([0, 1]) - (pan + 1) / 2) * np.pi / 2) * 1.414
        out[at:at + len(sound)] += sound * 10 ** (gain / 20)
    return out


def save_effect(name, sound, level=-18, room=.12, loop=False):
    """level: loudness of the strongest tenth of a second; loop=True closes the sound into a ring."""
    sound = sound if sound.ndim == 2 else mix((0, sound))
    if loop:
        overlap = RATE                                    # the last second flows into the beginning
        up = np.sin(np.linspace(0, np.pi / 2, overlap))[:, None]
        body = sound[:-overlap].copy()
        body[:overlap] = body[:overlap] * up + sound[-overlap:] * up[::-1]
        sound = body
    elif room:
        sound = np.concatenate([sound, np.zeros((int(.7 * RATE), 2))])
        echo = signal.fftconvolve(sound, room_sound(.6, int(.8 * RATE)), axes=0)[:len(sound)]
        sound = sound + room * echo
    if not loop:
        sound = trim(sound)
    now = -.691 + 10 * np.log10(power(sound, .1).max())
    return write(name, limit(sound * 10 ** ((level - now) / 20), PEAK - .3, loop), 80)


EFFECTS = {}


def effect(level=-18, name=None, **how):
    """Marks a function that returns a sound; its name becomes the file's."""
    def keep(make):
        EFFECTS[name or make.__name__] = make, level, how
        return make
    return keep


def make_effects():
    """All that are marked, or those that begin with what the command line names."""
    for name, (make, level, how) in EFFECTS.items():
        if len(sys.argv) < 2 or name.startswith(tuple(sys.argv[1:])):
            chance.bit_generator.state = np.random.default_rng(sum(map(ord, name))).bit_generator.state
            save_effect(name, make(), level, **how)
