"""Packs drawn pictures into one atlas, edges trimmed: small ones on a sheet, large ones each by itself."""
import io
import json
import os
import numpy
from PIL import Image

SMALL = 20_000  # pixels that a picture has on average where all share a sheet. Of larger ones the game decodes only those that are seen
LARGEST, TALLEST = 2048, 4096  # a square as long as it holds everything, else a longer sheet
MARGIN = 3  # of repeated edges round each picture, so that neighbours do not flow together where they are drawn small


def trimmed(image, keep):
    """The picture without its transparent edges (one clear pixel stays), and where it stood."""
    box = None if keep else image.getchannel("A").getbbox()
    if keep or not box:
        return image, (0, 0)
    x0, y0, x1, y1 = max(0, box[0] - 1), max(0, box[1] - 1), min(image.width, box[2] + 1), min(image.height, box[3] + 1)
    return image.crop((x0, y0, x1, y1)), (x0, y0)


def fitted(image, name):
    """Takes away what is empty above and, alike, at both sides: the middle and the lower edge stay."""
    x0, y0, x1, y1 = image.getchannel("A").getbbox()
    if min(x0, y0) == 0 or x1 == image.width or y1 == image.height:
        raise SystemExit(f"{name} is cut off at the edge of its picture")
    side = min(x0, image.width - x1) - 1
    return image.crop((side, y0 - 1, image.width - side, image.height))


def halved(sheet):
    """As the game halves a sheet that comes in one size: solid pixels say more about the colour than faint ones."""
    corners = [sheet[y::2, x::2].astype(numpy.uint32) for y in (0, 1) for x in (0, 1)]
    alpha = sum(corner[..., 3:] for corner in corners)
    colour = sum(corner[..., :3] * corner[..., 3:] for corner in corners) // numpy.maximum(alpha, 1)
    return numpy.concatenate([colour, alpha // 4], axis=2).astype(numpy.uint8)


def save(sheet, path):
    """Written beside and renamed: the game may be running."""
    Image.fromarray(sheet, "RGBA").save(path + ".part", "WEBP", lossless=True)
    os.replace(path + ".part", path)


def places(sizes, width):
    """Lowest free place for each (w, h), largest first, along a skyline. Gives the places and the height used."""
    line, out, height = [(0, 0, width)], {}, 0  # line: x, y, length
    for i in sorted(range(len(sizes)), key=lambda i: (-sizes[i][1], -sizes[i][0], i)):
        w, h = sizes[i]
        best = None
        for k, (x, _, _) in enumerate(line):
            if x + w > width:
                break
            y, room = 0, w
            for _, sy, length in line[k:]:
                y, room = max(y, sy), room - length
                if room <= 0:
                    break
            if best is None or y < best[0]:
                best = (y, x)
        if best is None:
            return None, None
        y, x = best
        out[i] = (x, y)
        height = max(height, y + h)
        fresh = []
        for sx, sy, length in line:
            if sx + length <= x or sx >= x + w:
                fresh.append((sx, sy, length))
                continue
            if sx < x:
                fresh.append((sx, sy, x - sx))
            if sx + length > x + w:
                fresh.append((x + w, sy, sx + length - x - w))
        line = sorted(fresh + [(x, y + h, w)])
    return out, height


def pack(name, pictures, folder):
    """pictures: name -> (image, its Picture). Writes folder/name.json and the files with the pixels. Gives their endings, and how
    large it is."""
    parts, rows, first = {}, {}, {}  # pictures that look alike are stored once: as the first of them
    for n, (image, picture) in pictures.items():
        if picture.fit:
            image = fitted(image, n)
        small, corner = trimmed(image, bool(picture.cut))
        row = {"w": small.width, "h": small.height}
        if picture.cut:
            row["border"] = [round(c * picture.zoom) for c in picture.cut]
        if small.size != image.size:
            row["trim"] = [*corner, *image.size]
        same = first.setdefault((small.tobytes(), json.dumps(row)), n)
        rows[n] = rows.get(same, row)
        if same == n:
            parts[n] = small
    area = sum(part.width * part.height for part in parts.values())
    endings, size = (apart if area > SMALL * len(parts) else together)(f"{folder}/{name}", parts, rows)
    lines = ",\n".join(f"  {json.dumps(n)}: {json.dumps(row)}" for n, row in rows.items())
    (scale,) = {p.zoom for _, p in pictures.values()}  # one for all
    with open(f"{folder}/{name}.json", "w", encoding="utf-8") as f:
        f.write(f'{{ "name": {json.dumps(name)}, "scale": {scale:g}, "sprites": {{\n{lines}\n}} }}\n')
    return [".json", *endings], size


def apart(path, parts, rows):
    """Each picture is a file of its own; they stand in a row."""
    files = io.BytesIO()
    for n, part in parts.items():
        at = files.tell()
        whole = ((0, -part.height % 4), (0, -part.width % 4), (0, 0))  # it is halved twice for small screens
        Image.fromarray(numpy.pad(numpy.asarray(part), whole, mode="edge"), "RGBA").save(files, "WEBP", lossless=True)
        rows[n] |= {"at": at, "bytes": files.tell() - at}
    with open(path + ".part", "wb") as f:
        f.write(files.getvalue())
    os.replace(path + ".part", path + ".pictures")
    return [".pictures"], f"{files.tell() // 1024} KB"


def together(path, parts, rows):
    """All on one sheet, which comes in half its size, too, for small screens."""
    names = list(parts)
    sizes = [(parts[n].width + 2 * MARGIN, parts[n].height + 2 * MARGIN) for n in names]
    best = None
    for width in range(64, LARGEST + 1, 64):
        where, height = places(sizes, width)
        if where and height <= LARGEST and (best is None or width * height < best[1] * best[2] * 0.98):
            best = (where, width, height)
    if not best:
        where, height = places(sizes, LARGEST)
        if not where or height > TALLEST:
            raise SystemExit(f"{path}: {len(names)} pictures do not fit into {LARGEST} x {TALLEST} pixels")
        best = (where, LARGEST, height)
    where, width, height = best
    height = -(-height // 4) * 4
    sheet = numpy.zeros((height, width, 4), numpy.uint8)
    for i, n in enumerate(names):
        x, y = where[i]
        pixels = numpy.pad(numpy.asarray(parts[n]), ((MARGIN, MARGIN), (MARGIN, MARGIN), (0, 0)), mode="edge")
        sheet[y : y + pixels.shape[0], x : x + pixels.shape[1]] = pixels
        rows[n] |= {"x": x + MARGIN, "y": y + MARGIN}
    save(halved(sheet), path + ".half.webp")
    save(sheet, path + ".webp")
    return [".webp", ".half.webp"], f"{width} x {height}"
