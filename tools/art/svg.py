"""Draws SVG with the library behind rsvg-convert: to start that program for each picture takes longer than to draw it."""
from ctypes import CDLL, POINTER, Structure, byref, c_char_p, c_double, c_int, c_size_t, c_uint, c_void_p
from ctypes.util import find_library


class Area(Structure):
    _fields_ = [(side, c_double) for side in ("x", "y", "width", "height")]


class Error(Structure):
    _fields_ = [("domain", c_uint), ("code", c_int), ("message", c_char_p)]


def library(name, **functions):
    """`functions`: what each answers, then what it takes."""
    found = find_library(name)
    if not found:
        raise SystemExit(f"The library {name} is missing: please install librsvg2-bin.")
    opened = CDLL(found)  # others go on while it works
    for function, (answer, *takes) in functions.items():
        getattr(opened, function).restype, getattr(opened, function).argtypes = answer, takes
    return opened


GLIB = library("gobject-2.0", g_object_unref=(None, c_void_p))
GIO = library("gio-2.0", g_memory_input_stream_new_from_data=(c_void_p, c_char_p, c_size_t, c_void_p))
CAIRO = library(
    "cairo",
    cairo_image_surface_create=(c_void_p, c_int, c_int, c_int),
    cairo_create=(c_void_p, c_void_p),
    cairo_destroy=(None, c_void_p),
    cairo_surface_destroy=(None, c_void_p),
    cairo_surface_write_to_png=(c_int, c_void_p, c_char_p),
)
RSVG = library(
    "rsvg-2",
    rsvg_handle_new_from_stream_sync=(c_void_p, c_void_p, c_void_p, c_int, c_void_p, POINTER(POINTER(Error))),
    rsvg_handle_render_document=(c_int, c_void_p, c_void_p, POINTER(Area), POINTER(POINTER(Error))),
)
UNLIMITED, ARGB = 1, 0


def draw(svg, width, height, file):
    """Writes `svg` as a PNG of so many pixels. Says what is wrong with it, or nothing."""
    data, error = svg.encode(), POINTER(Error)()
    stream = GIO.g_memory_input_stream_new_from_data(data, len(data), None)
    handle = RSVG.rsvg_handle_new_from_stream_sync(stream, None, UNLIMITED, None, byref(error))
    GLIB.g_object_unref(stream)
    if not handle:
        return error.contents.message.decode()
    surface = CAIRO.cairo_image_surface_create(ARGB, width, height)
    pen = CAIRO.cairo_create(surface)
    drawn = RSVG.rsvg_handle_render_document(handle, pen, byref(Area(0, 0, width, height)), byref(error))
    written = CAIRO.cairo_surface_write_to_png(surface, str(file).encode())
    CAIRO.cairo_destroy(pen)
    CAIRO.cairo_surface_destroy(surface)
    GLIB.g_object_unref(handle)
    if not drawn:
        return error.contents.message.decode()
    return f"cannot write {file}" if written else ""
