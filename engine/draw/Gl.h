#pragma once
#include <GLES3/gl3.h>
#include <string>
#include <utility>

// The few things of OpenGL ES that several files of this room need. Only source files include it.

namespace draw {

/// A texture in the graphics chip's memory: premultiplied RGBA, smooth, without smaller copies of itself.
class ChipTexture {
public:
    ChipTexture() = default;
    ChipTexture(int width, int height);
    ChipTexture(ChipTexture&& other) noexcept : _name(std::exchange(other._name, 0)) {}
    ChipTexture& operator=(ChipTexture&& other) noexcept { std::swap(_name, other._name); return *this; }
    ~ChipTexture();
    GLuint Name() const { return _name; }
    /// The caller deletes it.
    GLuint Release() { return std::exchange(_name, 0); }

private:
    GLuint _name = 0;
};

/// Throws with the compiler's words when the texts are no program.
GLuint MakeProgram(const std::string& vertexShader, const std::string& fragmentShader);

}
