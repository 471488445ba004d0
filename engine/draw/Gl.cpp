/*
 * Creates textures that have an owner, and shader programs from two texts. MakeProgram has Compile
 * attach each shader, then links them, and a text that doesn't compile or link ends in an
 * exception.
 */
#include "Gl.h"

namespace draw {

ChipTexture::ChipTexture(int width, int height) {
    glGenTextures(1, &_name);
    glBindTexture(GL_TEXTURE_2D, _name);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, width, height);
    for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
    for (const GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);
}

ChipTexture::~ChipTexture() {
    // Name 0 means none: default, moved from or released.
    if (_name) glDeleteTextures(1, &_name);
}

static void Compile(GLuint program, GLenum kind, const std::string& text) {
    const GLuint shader = glCreateShader(kind);
    const char* start = text.c_str();
    glShaderSource(shader, 1, &start, nullptr);
    glCompileShader(shader);
    GLint isGood = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isGood);
    std::string words(2000, '\0');
    if (!isGood) glGetShaderInfoLog(shader, GLsizei(words.size()), nullptr, words.data());
    glAttachShader(program, shader);
    // An attached shader is merely marked here and goes with the program, so neither path has to
    // remember it.
    glDeleteShader(shader);
    // c_str() ends the text at the first zero, so the unused rest of the 2000 characters is left
    // out.
    if (!isGood) throw std::runtime_error(std::string("the shader can't be compiled: ") + words.c_str());
}

GLuint MakeProgram(const std::string& vertexShader, const std::string& fragmentShader) {
    const GLuint program = glCreateProgram();
    try {
        Compile(program, GL_VERTEX_SHADER, vertexShader);
        Compile(program, GL_FRAGMENT_SHADER, fragmentShader);
        glLinkProgram(program);
        GLint isGood = 0;
        glGetProgramiv(program, GL_LINK_STATUS, &isGood);
        if (!isGood) throw std::runtime_error("the shaders don't fit together");
    } catch (...) {
        glDeleteProgram(program);
        throw;
    }
    return program;
}

}
