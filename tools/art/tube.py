"""Soft tubes through points [x, y, width]: bodies, legs and tails, and the markings that follow them."""
import math


def f(v):
    return f"{v:.1f}".rstrip("0").rstrip(".")


def smooth(p, closed=False, k=6):
    """Cubic pieces through the points; a smaller k is rounder."""
    n, d = len(p), ""

    def at(i):
        return p[i % n] if closed else p[min(max(i, 0), n - 1)]

    for i in range(n if closed else n - 1):
        a, b, c, e = at(i - 1), at(i), at(i + 1), at(i + 2)
        d += (
            f"C{f(b[0]+(c[0]-a[0])/k)} {f(b[1]+(c[1]-a[1])/k)} {f(c[0]-(e[0]-b[0])/k)} {f(c[1]-(e[1]-b[1])/k)} "
            f"{f(c[0])} {f(c[1])}"
        )
    return d


def loop(p):
    return f"M{f(p[0][0])} {f(p[0][1])}{smooth(p, True, 5.2)}Z"


def spline(pts, per=5):
    if len(pts) == 2:
        a, b = pts
        pts = [a, [(a[i] + b[i]) / 2 for i in range(3)], b]
    ends = [[2 * pts[0][i] - pts[1][i] for i in range(3)]], [[2 * pts[-1][i] - pts[-2][i] for i in range(3)]]
    q, out = ends[0] + pts + ends[1], []
    for k in range(1, len(q) - 2):
        a, b, c, d = q[k - 1 : k + 3]
        for j in range(per):
            t = j / per
            out.append(
                [
                    0.5
                    * (
                        2 * b[i]
                        + (c[i] - a[i]) * t
                        + (2 * a[i] - 5 * b[i] + 4 * c[i] - d[i]) * t * t
                        + (3 * b[i] - a[i] - 3 * c[i] + d[i]) * t**3
                    )
                    for i in range(3)
                ]
            )
    return out + [list(pts[-1])]


def normals(s):
    """They point to the back of a cat that faces left."""
    n = []
    for i in range(len(s)):
        a, b = s[max(0, i - 1)], s[min(len(s) - 1, i + 1)]
        dx, dy = b[0] - a[0], b[1] - a[1]
        length = math.hypot(dx, dy) or 1
        n.append((dy / length, -dx / length))
    return n


def limb(pts, a=0.0, b=1.0, grow=0.0):
    """The outline of the tube, or of its part between a and b (0..1)."""
    s = spline(pts)
    n, m = normals(s), len(s) - 1
    i, j = round(a * m), round(b * m)
    s, n = s[i : j + 1], n[i : j + 1]
    back = [(p[0] + q[0] * (p[2] / 2 + grow), p[1] + q[1] * (p[2] / 2 + grow)) for p, q in zip(s, n)]
    belly = [(p[0] - q[0] * (p[2] / 2 + grow), p[1] - q[1] * (p[2] / 2 + grow)) for p, q in zip(s, n)][::-1]
    r1, r0 = s[-1][2] / 2 + grow, s[0][2] / 2 + grow
    return (
        f"M{f(back[0][0])} {f(back[0][1])}{smooth(back)}A{f(r1)} {f(r1)} 0 0 1 {f(belly[0][0])} {f(belly[0][1])}"
        f"{smooth(belly)}A{f(r0)} {f(r0)} 0 0 1 {f(back[0][0])} {f(back[0][1])}Z"
    )


def cover(pts, a, b, grow=1.5):
    """Paints over the part between a and b, made of discs: it has no gaps however tightly the tube curls."""
    s = spline(pts, 12)
    m, d = len(s) - 1, ""
    for x, y, w in s[round(a * m) : round(b * m) + 1]:
        r = f(w / 2 + grow)
        d += f"M{f(x)} {f(y)}m-{r} 0a{r} {r} 0 1 0 {f(w+2*grow)} 0a{r} {r} 0 1 0 -{f(w+2*grow)} 0Z"
    return d


class Spine:
    """Places things on a tube: t runs along it (0..1), d across it (1 = back edge, -1 = belly edge)."""

    def __init__(self, pts):
        self.s = spline(pts, 8)
        self.n = normals(self.s)

    def at(self, t, d=0.0):
        m = len(self.s) - 1
        k = min(max(t, 0), 1) * m
        i = min(int(k), m - 1)
        u = k - i
        a, b, n0, n1 = self.s[i], self.s[i + 1], self.n[i], self.n[i + 1]
        w = (a[2] + (b[2] - a[2]) * u) / 2 * d
        x, y, nx, ny = (
            a[0] + (b[0] - a[0]) * u,
            a[1] + (b[1] - a[1]) * u,
            n0[0] + (n1[0] - n0[0]) * u,
            n0[1] + (n1[1] - n0[1]) * u,
        )
        beyond = (t - min(max(t, 0), 1)) * 40  # past the ends: straight on
        return x + nx * w - ny * beyond, y + ny * w + nx * beyond

    def wedge(self, t, d0, d1, w):
        """A stripe that comes to a point."""
        pts = []
        for k in range(5):
            u = k / 4
            pts.append([*self.at(t + 0.05 * u, d0 + (d1 - d0) * u), max(0.6, w * (1 - u * u))])
        return limb(pts)

    def blob(self, t, d, r, seed=0, rough=0.2):
        x, y = self.at(t, d)
        p = []
        for k in range(7):
            a = k / 7 * 6.283 + seed
            q = r * (1 + rough * math.sin(seed * 7 + k * 2.3))
            p.append((x + q * 1.1 * math.cos(a), y + q * 0.92 * math.sin(a)))
        return loop(p)

    def band(self, a, b):
        """A straight-cut ring round the tube."""
        ts = [a + (b - a) * k / 3 for k in range(4)]
        edge = [self.at(t, 1.25) for t in ts] + [self.at(t, -1.25) for t in ts][::-1]
        return "M" + "L".join(f"{f(x)} {f(y)}" for x, y in edge) + "Z"
