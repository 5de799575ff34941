using System.Numerics;
using Raylib_cs;

namespace Quorvel.Engine;

/// <summary>A compiled shader program. Its uniforms have the names of the material values that set them.</summary>
sealed unsafe class GpuProgram
{
    const string Vertex = """
        #version 330
        layout(location = 0) in vec2 aPos; layout(location = 1) in vec2 aUv; layout(location = 2) in vec4 aTint;
        layout(location = 3) in vec4 aFx; layout(location = 4) in float aLayer;
        uniform vec4 toClip;
        noperspective out vec2 uv; noperspective out vec4 tint; flat out vec4 fx; flat out float layer;
        #ifdef PLACED
        uniform vec3 graphicX, graphicY;
        noperspective out vec2 px, at;
        #endif
        void main() {
            uv = aUv; tint = aTint; fx = aFx; layer = aLayer;
            gl_Position = vec4(aPos * toClip.xy + toClip.zw, 0.0, 1.0);
        #ifdef PLACED
            px = aPos;
            at = vec2(dot(graphicX, vec3(aPos, 1.0)), dot(graphicY, vec3(aPos, 1.0)));
        #endif
        }
        """;

    // Pictures without effects return early.
    const string Fragment = """
        #version 330
        noperspective in vec2 uv; noperspective in vec4 tint; flat in vec4 fx; flat in float layer;
        #ifdef PLACED
        noperspective in vec2 px, at;
        #endif
        uniform sampler2DArray texture0;
        out vec4 o;
        vec4 sprite() {
            vec4 t = texture(texture0, vec3(uv, layer));
            if (fx == vec4(0.0)) return t * tint;
            vec3 c = t.rgb * tint.rgb;
            c = mix(c, vec3(dot(c, vec3(0.299, 0.587, 0.114))), fx.x) * (1.0 - fx.y);
            return vec4(mix(c, tint.rgb * t.a, fx.z) + fx.w * t.a * tint.a, t.a * tint.a);
        }

        """;

    /// <summary>Seconds after which the shaders' time starts over. Textures whose speed has up to four decimals don't jump then.</summary>
    const int TimePeriod = 10_000;

    readonly record struct Value(int Location, int Id, int Type, int Slot);

    readonly Gl gl;
    readonly uint id;
    readonly int toClip, graphicX, graphicY;
    readonly List<Value> values = [];

    /// <param name="placed">Whether the program needs the position of a pixel in the graphic and on the target.</param>
    /// <param name="cutAslant">
    /// For rotated pictures that reach beyond the target. Interpolation without perspective is cheaper in software rendering, but there it loses
    /// the position of a corner that two edges of the target have cut off, which distorts the picture.
    /// </param>
    public GpuProgram(Gl gl, string name, bool placed, bool cutAslant = false)
    {
        this.gl = gl;
        using var stream = typeof(GpuProgram).Assembly.GetManifestResourceStream($"{name}.glsl")!;
        string body = new StreamReader(stream).ReadToEnd();
        id = Raylib.LoadShaderFromMemory(With(Vertex), With(Fragment) + body).Id;
        if (id == 0) throw new InvalidOperationException($"The shader program '{name}' does not compile.");
        (toClip, graphicX, graphicY) = (Location("toClip"), Location("graphicX"), Location("graphicY"));
        int slot = 1;
        // No regular expression: this runs before the first picture is shown, and preparing one takes longer than compiling the program.
        foreach (string line in body.Split('\n'))
            if (line.Split([' ', ',', ';'], StringSplitOptions.RemoveEmptyEntries) is ["uniform", var type, .. var names])
                foreach (string value in names)
                    values.Add(new(Location(value), Material.Id(value), TypeOf(type), type == "sampler2DArray" ? slot++ : 0));

        string With(string text)
        {
            if (placed) text = text.Replace("#version 330", "#version 330\n#define PLACED");
            return cutAslant ? text.Replace("noperspective ", "") : text;
        }
        static int TypeOf(string type) => (int)(type switch
        {
            "float" => ShaderUniformDataType.Float,
            "vec2" => ShaderUniformDataType.Vec2,
            "vec4" => ShaderUniformDataType.Vec4,
            "sampler2DArray" => ShaderUniformDataType.Sampler2D,
            _ => throw new NotSupportedException($"Shader parameters of type {type} are not supported.")
        });
    }

    int Location(string name)
    {
        Span<byte> text = stackalloc byte[64];
        text[System.Text.Encoding.ASCII.GetBytes(name, text)] = 0;
        fixed (byte* p = text) return Rlgl.GetLocationUniform(id, (sbyte*)p);
    }

    public void Use(in Vector4 pixelsToClip)
    {
        Rlgl.EnableShader(id);
        Set(toClip, pixelsToClip, ShaderUniformDataType.Vec4);
    }

    /// <summary>Sets a value that the engine provides, by its position in the program's text.</summary>
    public void Set(int index, Vector2 v) => Set(values[index].Location, v, ShaderUniformDataType.Vec2);

    public void Set(Material material, in Matrix3x2 toGraphic, uint ownTexture)
    {
        Set(graphicX, new Vector3(toGraphic.M11, toGraphic.M21, toGraphic.M31), ShaderUniformDataType.Vec3);
        Set(graphicY, new Vector3(toGraphic.M12, toGraphic.M22, toGraphic.M32), ShaderUniformDataType.Vec3);
        foreach (var (location, valueId, type, slot) in values)
        {
            if (slot == 0)
            {
                var v = valueId == time ? new((float)(Time.Now % TimePeriod), 0, 0, 0) : material.GetVector(valueId);
                Rlgl.SetUniform(location, &v, type, 1);
                continue;
            }
            Rlgl.SetUniform(location, &slot, (int)ShaderUniformDataType.Int, 1);
            Rlgl.ActiveTextureSlot(slot);
            gl.BindTexture(Gl.TextureArray, material.GetTexture(valueId)?.GpuId ?? ownTexture);
            Rlgl.ActiveTextureSlot(0);
        }
    }

    static readonly int time = Material.Id("_Time");

    static void Set<T>(int location, T value, ShaderUniformDataType type) where T : unmanaged => Rlgl.SetUniform(location, &value, (int)type, 1);
}
