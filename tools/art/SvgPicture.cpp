/*
 * Draws SVG text into a picture with librsvg and cairo, and turns a picture into text that can
 * stand inside such a document. Both go through a cairo surface, so Picture does the conversion of
 * colours.
 */
#include "tools/art/SvgPicture.h"

#include <librsvg/rsvg.h>

#include <stdexcept>

namespace {

// Cairo delivers the PNG in pieces, which are strung together in the text behind the bytes
// pointer.
cairo_status_t AppendBytes(void* bytes, const unsigned char* data, unsigned length)
{
    static_cast<std::string*>(bytes)->append(reinterpret_cast<const char*>(data), length);
    return CAIRO_STATUS_SUCCESS;
}

}

Picture PaintSvg(const std::string& svg, int width, int height)
{
    const CairoSurface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
    const CairoContext context(cairo_create(surface.get()), cairo_destroy);
    const RsvgRectangle viewport = {0, 0, static_cast<double>(width), static_cast<double>(height)};

    GError* error = nullptr;
    const std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error), g_object_unref);
    // Either step may leave its reason in error. The message is copied before the error is freed,
    // since it lives inside it.
    if (!handle || !rsvg_handle_render_document(handle.get(), context.get(), &viewport, &error)) {
        const std::string message = error ? error->message : "cannot be drawn";
        g_clear_error(&error);
        throw std::runtime_error(message);
    }
    return Picture::FromSurface(surface.get());
}

std::string EmbedPicture(const Picture& picture)
{
    std::string bytes;
    cairo_surface_write_to_png_stream(picture.ToSurface().get(), AppendBytes, &bytes);
    // GLib allocates this text, so it is freed with g_free once it has been copied.
    gchar* text = g_base64_encode(reinterpret_cast<const guchar*>(bytes.data()), bytes.size());
    const std::string address = std::string("data:image/png;base64,") + text;
    g_free(text);
    return address;
}
