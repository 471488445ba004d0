#pragma once
#include <GLES3/gl3.h>
#include <string>
#include <utility>

// The few things of OpenGL ES that several files of this room need. Only source files include it.

namespace draw {

/// A texture in the graphics chip's memory: premultiplied RGBA, smooth, without smaller copies of itself.
class Texture {
public:
    Texture() = default;
    Texture(int width, int height);
    Texture(Texture&& other) noexcept : _name(std::exchange(other._name, 0)) {}
    Texture& operator=(Texture&& other) noexcept { std::swap(_name, other._name); return *this; }
    ~Texture();
    GLuint Name() const { return _name; }
    /// The caller deletes it.
    GLuint Release() { return std::exchange(_name, 0); }

private:
    GLuint _name = 0;
};

/// Throws with the compiler's words when the texts are no program.
GLuint MakeProgram(const std::string& vertexShader, const std::string& fragmentShader);

}
