"""SVG text becomes a picture file, inside this process: a program of its own for each would take longer to begin than to draw."""
import ctypes as c
import math
import os


class Rectangle(c.Structure):
    _fields_ = [(name, c.c_double) for name in ("x", "y", "width", "height")]


class Error(c.Structure):
    _fields_ = [("domain", c.c_uint32), ("code", c.c_int), ("message", c.c_char_p)]


REAL, ERROR = c.POINTER(c.c_double), c.POINTER(c.POINTER(Error))
LIBRARIES = {  # function: result, arguments
    "librsvg-2.so.2": {
        "rsvg_handle_new_from_data": (c.c_void_p, c.c_char_p, c.c_size_t, ERROR),
        "rsvg_handle_get_intrinsic_size_in_pixels": (c.c_int, c.c_void_p, REAL, REAL),
        "rsvg_handle_render_document": (c.c_int, c.c_void_p, c.c_void_p, c.POINTER(Rectangle), ERROR),
    },
    "libcairo.so.2": {
        "cairo_image_surface_create": (c.c_void_p, c.c_int, c.c_int, c.c_int),
        "cairo_create": (c.c_void_p, c.c_void_p),
        "cairo_status": (c.c_int, c.c_void_p),
        "cairo_status_to_string": (c.c_char_p, c.c_int),
        "cairo_surface_write_to_png": (c.c_int, c.c_void_p, c.c_char_p),
        "cairo_destroy": (None, c.c_void_p),
        "cairo_surface_destroy": (None, c.c_void_p),
    },
    "libgobject-2.0.so.0": {"g_object_unref": (None, c.c_void_p)},
}
for library, functions in LIBRARIES.items():
    library = c.CDLL(library)
    for name, (result, *arguments) in functions.items():
        function = globals()[name] = getattr(library, name)
        function.restype, function.argtypes = result, arguments


def render(svg, zoom, file):
    """Written beside and renamed, so that a picture is there whole or not at all. What can't be drawn raises ValueError."""
    text, error = svg.encode(), c.POINTER(Error)()
    width, height = c.c_double(), c.c_double()
    picture = rsvg_handle_new_from_data(text, len(text), error)
    if not picture:
        raise ValueError(error.contents.message.decode())
    if not rsvg_handle_get_intrinsic_size_in_pixels(picture, width, height):
        raise ValueError("it doesn't say how large it is")
    width, height = width.value * zoom, height.value * zoom
    surface = cairo_image_surface_create(0, math.ceil(width), math.ceil(height))
    context = cairo_create(surface)
    if not rsvg_handle_render_document(picture, context, Rectangle(0, 0, width, height), error):
        raise ValueError(error.contents.message.decode())
    part = f"{file}.{os.getpid()}"
    wrong = cairo_status(context) or cairo_surface_write_to_png(surface, part.encode())
    if wrong:
        raise ValueError(cairo_status_to_string(wrong).decode())
    os.replace(part, file)
    cairo_destroy(context)
    cairo_surface_destroy(surface)
    g_object_unref(picture)
