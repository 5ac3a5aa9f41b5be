#pragma once
#include <map>
#include <string>
#include <string_view>

#include "engine/display/Gl.h"
#include "engine/math/Matrices.h"

namespace engine {

/// The two small programs by which the graphics device places and colours what is drawn.
class ShaderProgram {
public:
    ShaderProgram(const char* vertexText, const char* fragmentText);

    void Use() const { glUseProgram(id); }
    // Of the program in use.
    void Set(const char* name, int value) const { glUniform1i(Place(name), value); }
    void Set(const char* name, float value) const { glUniform1f(Place(name), value); }
    void Set(const char* name, const Vector2& value) const { glUniform2fv(Place(name), 1, &value.x); }
    void Set(const char* name, const Vector3& value) const { glUniform3fv(Place(name), 1, &value.x); }
    void Set(const char* name, const Vector4& value) const { glUniform4fv(Place(name), 1, &value.x); }
    void Set(const char* name, const Matrix4& value) const {
        glUniformMatrix4fv(Place(name), 1, GL_FALSE, &value[0].x);
    }

private:
    GLint Place(std::string_view name) const {
        const auto found = places.find(name);
        return found == places.end() ? -1 : found->second; // the driver ignores what is set there
    }

    GLuint id;
    std::map<std::string, GLint, std::less<>> places; ///< of the values that it reads; asking the driver makes it wait
};

} // namespace engine
