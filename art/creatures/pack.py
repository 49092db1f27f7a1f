"""Makes a model file small: drops keys that lie on the way between their neighbours, and stores what needs no floats in fewer bytes.

    pack.py file.glb ...
"""
import json
import struct
import sys

import numpy as np

PARTS = {'SCALAR': 1, 'VEC2': 2, 'VEC3': 3, 'VEC4': 4, 'MAT4': 16}
TYPES = {5120: np.int8, 5121: np.uint8, 5122: np.int16, 5123: np.uint16, 5125: np.uint32, 5126: np.float32}
CODES = {np.dtype(t): code for code, t in TYPES.items()}

# Largest error of a dropped key: a seventh of a degree, half a millimetre, a five-hundredth of the size.
ERROR = {'rotation': 0.0012, 'translation': 0.0005, 'scale': 0.002}


class Glb:
    def __init__(self, path):
        data = open(path, 'rb').read()
        size = struct.unpack('<I', data[12:16])[0]
        self.json = json.loads(data[20 : 20 + size])
        self.bin = data[28 + size :]
        # Clips are thousands of tiny arrays: they share the first view.
        self.loose, self.views, self.accessors = b'', [], []

    def read(self, index):
        a = self.json['accessors'][index]
        view = self.json['bufferViews'][a['bufferView']]
        at = view.get('byteOffset', 0) + a.get('byteOffset', 0)
        values = np.frombuffer(self.bin, TYPES[a['componentType']], a['count'] * PARTS[a['type']], at).reshape(a['count'], -1)
        if a.get('normalized'):
            values = values.astype(np.float32) / np.iinfo(values.dtype).max
        return values, a

    def add(self, values, kind, normalized=False, bounds=False, target=None, stride=None):
        """Puts an array into the new file and gives its number."""
        values = np.ascontiguousarray(values)
        accessor = dict(bufferView=0, componentType=CODES[values.dtype], count=len(values), type=kind)
        if target:
            self.views.append((values.tobytes(), target, stride))
            accessor['bufferView'] = len(self.views)
        else:
            accessor['byteOffset'] = len(self.loose)
            self.loose += values.tobytes() + b'\0' * (-values.nbytes % 4)
        if normalized:
            accessor['normalized'] = True
        if bounds:
            accessor['min'], accessor['max'] = values.min(0).tolist(), values.max(0).tolist()
        self.accessors.append(accessor)
        return len(self.accessors) - 1

    def save(self, path):
        views, blob = [], b''
        for data, target, stride in [(self.loose, None, None), *self.views]:
            more = {k: v for k, v in dict(target=target, byteStride=stride).items() if v}
            views.append(dict(buffer=0, byteOffset=len(blob), byteLength=len(data), **more))
            blob += data + b'\0' * (-len(data) % 4)
        short = ['KHR_mesh_quantization']  # normals take a byte a side
        self.json.update(extensionsUsed=short, extensionsRequired=short, bufferViews=views, accessors=self.accessors, buffers=[dict(byteLength=len(blob))])
        text = json.dumps(self.json, separators=(',', ':')).encode()
        text += b' ' * (-len(text) % 4)
        with open(path, 'wb') as out:
            out.write(struct.pack('<III', 0x46546C67, 2, 28 + len(text) + len(blob)))
            out.write(struct.pack('<II', len(text), 0x4E4F534A) + text + struct.pack('<II', len(blob), 0x004E4942) + blob)


def needed(times, values, error):
    """The keys that a straight way between their neighbours would miss."""
    keep, work = {0, len(times) - 1}, [(0, len(times) - 1)]
    while work:
        a, b = work.pop()
        if b - a < 2:
            continue
        share = ((times[a + 1 : b] - times[a]) / (times[b] - times[a]))[:, None]
        guess = values[a] + (values[b] - values[a]) * share
        if values.shape[1] == 4:
            guess /= np.linalg.norm(guess, axis=1, keepdims=True)
        off = np.linalg.norm(guess - values[a + 1 : b], axis=1)
        worst = int(off.argmax())
        if off[worst] > error:
            keep.add(a + 1 + worst)
            work += [(a, a + 1 + worst), (a + 1 + worst, b)]
    keep = sorted(keep)
    return keep[:1] if len(keep) == 2 and np.linalg.norm(values[0] - values[-1]) < error / 4 else keep


def pack(path):
    old, glb = len(open(path, 'rb').read()), Glb(path)
    for mesh in glb.json['meshes']:
        for part in mesh['primitives']:
            for name, index in part['attributes'].items():
                values, a = glb.read(index)
                if name.startswith('COLOR'):
                    part['attributes'][name] = glb.add(np.round(values * 255).astype(np.uint8), a['type'], True, target=34962)
                elif name.startswith('WEIGHTS'):
                    share = np.round(values * 255).astype(int)
                    share[np.arange(len(share)), share.argmax(1)] += 255 - share.sum(1)
                    part['attributes'][name] = glb.add(share.astype(np.uint8), a['type'], True, target=34962)
                elif name == 'NORMAL':
                    short = np.zeros((len(values), 4), np.int8)
                    short[:, :3] = np.round(values * 127)
                    part['attributes'][name] = glb.add(short, a['type'], True, target=34962, stride=4)
                else:
                    part['attributes'][name] = glb.add(values, a['type'], bounds=name == 'POSITION', target=34962)
            indices, _ = glb.read(part['indices'])
            part['indices'] = glb.add(indices.astype(np.uint16) if indices.max() < 65536 else indices, 'SCALAR', target=34963)
    for skin in glb.json.get('skins', []):
        skin['inverseBindMatrices'] = glb.add(glb.read(skin['inverseBindMatrices'])[0], 'MAT4')
    for clip in glb.json.get('animations', []):
        length = max(glb.read(s['input'])[0].max() for s in clip['samplers'])
        for channel in clip['channels']:
            sampler, kind = clip['samplers'][channel['sampler']], channel['target']['path']
            times, values = glb.read(sampler['input'])[0][:, 0], glb.read(sampler['output'])[0].astype(np.float64)
            keep = needed(times, values, ERROR[kind]) if len(times) > 1 else [0]
            values = values[keep]
            # The longest channel tells how long a clip is.
            stamps = np.array([length if len(keep) > 1 and i == len(times) - 1 else times[i] for i in keep], np.float32)
            sampler['input'] = glb.add(stamps[:, None], 'SCALAR', bounds=True)
            sampler['output'] = (
                glb.add(np.round(values * 32767).astype(np.int16), 'VEC4', True)
                if kind == 'rotation'
                else glb.add(values.astype(np.float32), 'VEC3')
            )
    glb.save(path)
    return old, len(open(path, 'rb').read())


if __name__ == '__main__':
    for name in sys.argv[1:]:
        print('PACKED %s: %d KB, were %d' % (name.split('/')[-1], *(n // 1024 for n in pack(name)[::-1])))
