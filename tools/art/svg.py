"""Draws SVG with the library behind rsvg-convert: starting that program takes longer than drawing a picture."""
from ctypes import CDLL, POINTER, Structure, byref, c_char_p, c_double, c_int, c_size_t, c_uint, c_void_p, string_at
from ctypes.util import find_library

from PIL import Image


class Area(Structure):
    _fields_ = [(side, c_double) for side in ("x", "y", "width", "height")]


class Error(Structure):
    _fields_ = [("domain", c_uint), ("code", c_int), ("message", c_char_p)]


def library(name, **functions):
    """`functions`: for each, the type that it returns, then the types of its arguments."""
    found = find_library(name)
    if not found:
        raise SystemExit(f"The library {name} is missing: please install librsvg2-bin.")
    opened = CDLL(found)  # other threads go on during its calls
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
    cairo_surface_flush=(None, c_void_p),
    cairo_image_surface_get_data=(c_void_p, c_void_p),
    cairo_image_surface_get_stride=(c_int, c_void_p),
    cairo_surface_write_to_png=(c_int, c_void_p, c_char_p),
)
RSVG = library(
    "rsvg-2",
    rsvg_handle_new_from_stream_sync=(c_void_p, c_void_p, c_void_p, c_int, c_void_p, POINTER(POINTER(Error))),
    rsvg_handle_render_document=(c_int, c_void_p, c_void_p, POINTER(Area), POINTER(POINTER(Error))),
)
UNLIMITED, ARGB = 1, 0


class Drawing:
    """`svg`, drawn on a surface of `width` by `height` pixels. `fault` says what went wrong; "" if nothing did."""

    def __init__(self, svg, width, height):
        data, error, self.fault = svg.encode(), POINTER(Error)(), ""
        self.surface = CAIRO.cairo_image_surface_create(ARGB, width, height)
        stream = GIO.g_memory_input_stream_new_from_data(data, len(data), None)
        handle = RSVG.rsvg_handle_new_from_stream_sync(stream, None, UNLIMITED, None, byref(error))
        GLIB.g_object_unref(stream)
        if handle:
            pen = CAIRO.cairo_create(self.surface)
            RSVG.rsvg_handle_render_document(handle, pen, byref(Area(0, 0, width, height)), byref(error))
            CAIRO.cairo_destroy(pen)
            GLIB.g_object_unref(handle)
        if error:
            self.fault = error.contents.message.decode()

    def __enter__(self):
        return self

    def __exit__(self, *_):
        CAIRO.cairo_surface_destroy(self.surface)


def draw(svg, width, height, file):
    """Writes `svg` as a PNG. Returns what went wrong, or "" if nothing did."""
    with Drawing(svg, width, height) as drawing:
        if not drawing.fault and CAIRO.cairo_surface_write_to_png(drawing.surface, str(file).encode()):
            return f"cannot write {file}"
        return drawing.fault


def rendered(svg, width, height):
    """`svg` as a picture in memory."""
    with Drawing(svg, width, height) as drawing:
        if drawing.fault:
            raise ValueError(drawing.fault)
        CAIRO.cairo_surface_flush(drawing.surface)
        line = CAIRO.cairo_image_surface_get_stride(drawing.surface)
        data = string_at(CAIRO.cairo_image_surface_get_data(drawing.surface), line * height)
    return Image.frombuffer("RGBa", (width, height), data, "raw", "BGRa", line, 1).convert("RGBA")
