/*
 * Computes the MD5 sum with GLib and frees the text that GLib allocates once it is copied.
 */
#include "Hash.h"
#include <glib.h>
#include <memory>

std::string Md5(std::string_view bytes) {
    const auto* data = reinterpret_cast<const guchar*>(bytes.data());
    const std::unique_ptr<gchar, void (*)(gpointer)> sum(g_compute_checksum_for_data(G_CHECKSUM_MD5, data, bytes.size()), g_free);
    return sum.get();
}
