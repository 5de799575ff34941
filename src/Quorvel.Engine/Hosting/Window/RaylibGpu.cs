using System.Numerics;
using Raylib_cs;

namespace Quorvel.Engine;

/// <summary>Draws with its own buffers: one upload per frame, and one draw call for all quads of a texture.</summary>
sealed unsafe class RaylibGpu : IGpu
{
    /// <summary>Quads per draw call, limited by 16-bit indices.</summary>
    const int MaxQuads = 16383;
    const int MipLevels = 2;

    /// <summary>A blur needs neither full resolution nor more passes.</summary>
    const int BlurShrink = 4, BlurRounds = 2;

    /// <summary>For the table beside the play area: board widths per window height, and gaps per board width.</summary>
    const int BoardsPerHeight = 9, BoardPerGap = 24;

    static readonly Color board = new(0.353f, 0.2f, 0.133f), gapBetweenBoards = new(0.231f, 0.118f, 0.082f);

    /// <summary>Used in turn, so that none is written while the GPU still reads it.</summary>
    const int Buffers = 3;

    sealed class Blurred
    {
        public uint Texture;
        public int Width, Height, LastShown;
    }

    readonly Gl gl = new();
    readonly uint[] arrays = new uint[Buffers], buffers = new uint[Buffers];
    readonly int[] room = new int[Buffers];
    readonly uint indices;
    readonly GpuProgram?[] programs = new GpuProgram?[Enum.GetValues<ShaderProgram>().Length];
    readonly GpuProgram plain;
    GpuProgram? blurPass, aslant;
    readonly Dictionary<uint, (uint Frame, int Width, int Height)> targets = [];
    readonly Dictionary<Material, Blurred> blurred = [];
    readonly HashSet<uint> withMipmaps = [];
    readonly StillGround ground = new();
    RenderTexture? groundPicture;
    byte[] half = [];
    int turn;

    public RaylibGpu()
    {
        Rlgl.DisableBackfaceCulling();
        // The library remembers the blend mode of an earlier window, and would otherwise not set it for this one.
        Rlgl.SetBlendMode(BlendMode.Alpha);
        plain = new(gl, "Plain", placed: false);
        var index = new ushort[MaxQuads * 6];
        for (int i = 0, k = 0; i < MaxQuads * 4; i += 4)
            foreach (int j in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3]) index[k++] = (ushort)(i + j);
        fixed (ushort* p = index) indices = Rlgl.LoadVertexBufferElement(p, index.Length * sizeof(ushort), false);
    }

    /// <summary>The part of the window that shows the game, in pixels. Around it, a wooden table is drawn.</summary>
    public RectInt PlayArea { get; set; }
    public (int Width, int Height) Window { get; set; }

    public uint CreateTexture(int width, int height, TextureUse use, int layers = 1)
    {
        const int MinFilter = 0x2801, MagFilter = 0x2800, WrapS = 0x2802, WrapT = 0x2803, Linear = 0x2601, LinearMipNearest = 0x2701, Repeat = 0x2901, Clamp = 0x812F;
        bool mips = use == TextureUse.PageWithMipmaps;
        uint id;
        gl.GenTextures(1, &id);
        gl.BindTexture(Gl.TextureArray, id);
        for (int level = 0; level <= (mips ? MipLevels : 0); level++)
            gl.TexImage(Gl.TextureArray, level, Gl.Rgba8, width >> level, height >> level, layers, 0, Gl.Rgba, Gl.UnsignedByte, null);
        gl.TexParameter(Gl.TextureArray, MagFilter, Linear);
        gl.TexParameter(Gl.TextureArray, MinFilter, mips ? LinearMipNearest : Linear);
        // On pages there is no visible difference, and software rendering repeats faster than it clamps.
        int wrap = use is TextureUse.Picture or TextureUse.Target ? Clamp : Repeat;
        gl.TexParameter(Gl.TextureArray, WrapS, wrap);
        gl.TexParameter(Gl.TextureArray, WrapT, wrap);
        gl.TexParameter(Gl.TextureArray, Gl.MaxLevel, mips ? MipLevels : 0);
        if (mips) withMipmaps.Add(id);
        return id;
    }

    public void Write(uint texture, int layer, RectInt area, ReadOnlySpan<byte> pixels)
    {
        ground.Renew();
        gl.BindTexture(Gl.TextureArray, texture);
        Write(0, area, pixels);
        if (withMipmaps.Contains(texture))
        {
            if (half.Length < pixels.Length / 4) half = new byte[pixels.Length / 4];
            var from = pixels;
            for (int level = 1; level <= MipLevels; level++)
            {
                Halve(from, area.Width, half);
                area = new(area.X / 2, area.Y / 2, area.Width / 2, area.Height / 2);
                from = half.AsSpan(0, area.Width * area.Height * 4);
                Write(level, area, from);
            }
        }

        void Write(int level, in RectInt r, ReadOnlySpan<byte> data)
        {
            fixed (byte* p = data) gl.TexSubImage(Gl.TextureArray, level, r.X, r.Y, layer, r.Width, r.Height, 1, Gl.Rgba, Gl.UnsignedByte, p);
        }
    }

    /// <summary>Averages each 2 × 2 pixels. Works in place, as it never writes beyond what it has read.</summary>
    static void Halve(ReadOnlySpan<byte> from, int width, Span<byte> to)
    {
        int row = width * 4, height = from.Length / row, at = 0;
        for (int y = 0; y + 1 < height; y += 2)
            for (int x = 0; x + 1 < width; x += 2)
                for (int c = 0; c < 4; c++)
                {
                    int i = y * row + x * 4 + c;
                    to[at++] = (byte)((from[i] + from[i + 4] + from[i + row] + from[i + row + 4] + 2) / 4);
                }
    }

    public void DeleteTexture(uint texture)
    {
        withMipmaps.Remove(texture);
        if (targets.Remove(texture, out var t)) Rlgl.UnloadFramebuffer(t.Frame);
        Rlgl.UnloadTexture(texture);
    }

    public byte[] ReadScreen()
    {
        var (w, h) = (PlayArea.Width, PlayArea.Height);
        byte[] upwards = new byte[w * h * 4], pixels = new byte[upwards.Length];
        fixed (byte* p = upwards) gl.ReadPixels(PlayArea.X, PlayArea.Y, w, h, Gl.Rgba, Gl.UnsignedByte, p);
        for (int y = 0; y < h; y++) upwards.AsSpan((h - 1 - y) * w * 4, w * 4).CopyTo(pixels.AsSpan(y * w * 4));
        return pixels;
    }

    public void Draw(DrawList frame)
    {
        // This has to come first, as the library unbinds all buffers in its first call.
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Upload(frame.Vertices);
        // Textures come after the passes that show them, so the passes are drawn in reverse.
        var passes = frame.Passes;
        for (int i = passes.Length - 1; i >= 0; i--)
        {
            var (target, clear, first, end) = passes[i];
            if (target == null) { DrawScreen(frame.Runs[first..end], frame.Vertices, clear); continue; }
            target.Create();
            var t = Target(target.GpuId, target.Width, target.Height);
            Begin(t.Frame, t.Width, t.Height, clear);
            DrawRuns(frame.Runs[first..end], new(0, 0, t.Width, t.Height), 1, ToTexture(t.Width, t.Height));
        }
        Rlgl.DisableScissorTest();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        ForgetHiddenBlurs();
        // Drawing starts now, on other threads, while the game continues.
        gl.Flush();
    }

    void Upload(ReadOnlySpan<QuadVertex> vertices)
    {
        turn = (turn + 1) % Buffers;
        int bytes = vertices.Length * sizeof(QuadVertex);
        if (room[turn] < bytes || arrays[turn] == 0)
        {
            if (arrays[turn] != 0) { Rlgl.UnloadVertexArray(arrays[turn]); Rlgl.UnloadVertexBuffer(buffers[turn]); }
            room[turn] = (int)BitOperations.RoundUpToPowerOf2((uint)Math.Max(bytes, 4096 * sizeof(QuadVertex)));
            arrays[turn] = Rlgl.LoadVertexArray();
            Rlgl.EnableVertexArray(arrays[turn]);
            buffers[turn] = Rlgl.LoadVertexBuffer(null, room[turn], true);
            Attribute(0, 2, 0x1406, false, 0);
            Attribute(1, 2, 0x1406, false, 8);
            Attribute(2, 4, Gl.UnsignedByte, true, 16);
            Attribute(3, 4, Gl.UnsignedByte, true, 20);
            Attribute(4, 1, 0x1406, false, 24);
            Rlgl.EnableVertexBufferElement(indices);
        }
        Rlgl.EnableVertexArray(arrays[turn]);
        fixed (QuadVertex* p = vertices) Rlgl.UpdateVertexBuffer(buffers[turn], p, bytes, 0);

        static void Attribute(uint at, int count, int type, bool unit, int offset)
        {
            Rlgl.SetVertexAttribute(at, count, type, unit, sizeof(QuadVertex), offset);
            Rlgl.EnableVertexAttribute(at);
        }
    }

    void DrawScreen(ReadOnlySpan<DrawRun> runs, ReadOnlySpan<QuadVertex> vertices, Color? clear)
    {
        if (Window.Width > PlayArea.Width || Window.Height > PlayArea.Height) DrawTable();
        Begin(0, Window.Width, Window.Height, null);
        Rlgl.Viewport(PlayArea.X, PlayArea.Y, PlayArea.Width, PlayArea.Height);

        var area = new RectF(PlayArea.X, PlayArea.Y, PlayArea.Width, PlayArea.Height);
        var toClip = new Vector4(2f / PlayArea.Width, 2f / PlayArea.Height, -1, -1);
        int visible = 0;
        for (int i = 0; i < runs.Length; i++)
        {
            if (runs[i].Material is { Shader.Program: ShaderProgram.Blur } m) Take(m, runs[visible..i], clear);
            // Nothing is drawn that a full picture hides.
            if (runs[i].IsCover) visible = i;
        }
        if (clear is { } c && !(runs.Length > 0 && runs[visible].IsCover)) Clear(c, area);
        runs = runs[visible..];
        DrawRuns(runs, area, 1, toClip, from: ShowGround(runs, vertices, toClip, clear ?? Color.Black));
    }

    /// <summary>Copies the unchanged ground from a cached picture, which makes a frame in battle a fifth cheaper than drawing it again.</summary>
    /// <returns>The first quad that isn't in the picture.</returns>
    int ShowGround(ReadOnlySpan<DrawRun> runs, ReadOnlySpan<QuadVertex> vertices, in Vector4 toClip, Color clear)
    {
        var whole = new RectInt(0, 0, PlayArea.Width, PlayArea.Height);
        if (groundPicture?.Width != whole.Width || groundPicture.Height != whole.Height)
        {
            groundPicture?.Release();
            groundPicture = new(whole.Width, whole.Height);
            ground.Renew();
        }
        bool isNew = ground.Follow(runs, vertices, clear, new(0, 0, whole.Width, whole.Height));
        if (ground.Count == 0) return 0;
        int end = runs[0].First + ground.Count;
        groundPicture.Create();
        uint frame = Target(groundPicture.GpuId, whole.Width, whole.Height).Frame;
        if (isNew)
        {
            Begin(frame, whole.Width, whole.Height, clear);
            DrawRuns(runs, new(0, 0, whole.Width, whole.Height), 1, toClip, end: end);
            Begin(0, Window.Width, Window.Height, null);
            Rlgl.Viewport(PlayArea.X, PlayArea.Y, whole.Width, whole.Height);
        }
        var a = ground.Area;
        gl.BindFramebuffer(Gl.ReadFramebuffer, frame);
        gl.BlitFramebuffer(a.X, a.Y, a.XMax, a.YMax, PlayArea.X + a.X, PlayArea.Y + a.Y, PlayArea.X + a.XMax, PlayArea.Y + a.YMax, Gl.ColorBuffer, Gl.Nearest);
        gl.BindFramebuffer(Gl.ReadFramebuffer, 0);
        return end;
    }

    /// <summary>Draws dark wooden boards by clearing areas. They start beside the play area, so that both sides look the same.</summary>
    void DrawTable()
    {
        Begin(0, Window.Width, Window.Height, board);
        int width = Math.Max(1, Window.Height / BoardsPerHeight), gap = Math.Max(1, width / BoardPerGap);
        for (int x = 0; x < PlayArea.X; x += width)
        {
            Clear(gapBetweenBoards, new(PlayArea.X - x - gap, 0, gap, Window.Height));
            Clear(gapBetweenBoards, new(PlayArea.X + PlayArea.Width + x, 0, gap, Window.Height));
        }
    }

    /// <param name="from">The first quad to draw, up to and excluding <paramref name="end"/>.</param>
    void DrawRuns(ReadOnlySpan<DrawRun> runs, in RectF area, float scale, in Vector4 toClip, int from = 0, int end = int.MaxValue)
    {
        GpuProgram? program = null;
        bool clipped = false, blending = true;
        uint texture = 0;
        foreach (ref readonly var run in runs)
        {
            int first = Math.Max(run.First, from), count = Math.Min(run.First + run.Count, end) - first;
            if (count <= 0) continue;
            if (run.Clip is { } clip)
            {
                if (!clipped) Rlgl.EnableScissorTest();
                Scissor(clip, area, scale, flipped: toClip.Y < 0);
            }
            else if (clipped) Rlgl.DisableScissorTest();
            clipped = run.Clip != null;

            if (run.IsOpaque == blending)
            {
                blending = !run.IsOpaque;
                if (blending) Rlgl.EnableColorBlend();
                else Rlgl.DisableColorBlend();
            }

            uint wanted = run.Texture.GpuId;
            var next = run.Material is { } own ? Program(own.Shader.Program)
                : run.IsCutAslant ? aslant ??= new(gl, nameof(ShaderProgram.Sprite), placed: false, cutAslant: true)
                : run.HasEffects ? Program(ShaderProgram.Sprite)
                : plain;
            if (next != program || run.Material != null) next.Use(toClip);
            program = next;
            if (run.Material is { } m)
            {
                if (m.Shader.Program == ShaderProgram.Blur)
                {
                    if (!blurred.TryGetValue(m, out var b)) continue;
                    wanted = b.Texture;
                    program.Set(0, new Vector2(scale / area.Width, scale / area.Height));
                }
                else program.Set(m, run.ToGraphic, wanted);
            }
            if (wanted != texture || run.Material != null) gl.BindTexture(Gl.TextureArray, texture = wanted);
            DrawQuads(first, count);
        }
        if (clipped) Rlgl.DisableScissorTest();
        if (!blending) Rlgl.EnableColorBlend();
    }

    /// <summary>Compiles a program on first use, so that the loading picture, which needs none, doesn't wait for them.</summary>
    GpuProgram Program(ShaderProgram p) => programs[(int)p] ??= new(gl, p.ToString(), placed: p != ShaderProgram.Sprite);

    void DrawQuads(int first, int count)
    {
        for (; count > 0; first += MaxQuads, count -= MaxQuads)
            gl.DrawElementsBaseVertex(Gl.Triangles, Math.Min(count, MaxQuads) * 6, Gl.UnsignedShort, null, first * 4);
    }

    static void Scissor(in RectF clip, in RectF area, float scale, bool flipped)
    {
        int x = (int)MathF.Round(clip.X * scale), y = (int)MathF.Round(clip.Y * scale), right = (int)MathF.Round(clip.XMax * scale), top = (int)MathF.Round(clip.YMax * scale);
        if (flipped) (y, top) = ((int)area.Height - top, (int)area.Height - y);
        Rlgl.Scissor((int)area.X + x, (int)area.Y + y, Math.Max(0, right - x), Math.Max(0, top - y));
    }

    /// <summary>Flips the image, as the first row of a texture is at the top, unlike that of the screen.</summary>
    static Vector4 ToTexture(float width, float height) => new(2 / width, -2 / height, -1, 1);

    (uint Frame, int Width, int Height) Target(uint texture, int width, int height)
    {
        if (targets.TryGetValue(texture, out var t)) return t;
        t = (Rlgl.LoadFramebuffer(), width, height);
        Rlgl.EnableFramebuffer(t.Item1);
        gl.FramebufferTextureLayer(Gl.Framebuffer, Gl.FirstColor, texture, 0, 0);
        return targets[texture] = t;
    }

    void Begin(uint frame, int width, int height, Color? clear)
    {
        if (frame == 0) Rlgl.DisableFramebuffer();
        else Rlgl.EnableFramebuffer(frame);
        Rlgl.Viewport(0, 0, width, height);
        if (clear is { } c) Clear(c, new(0, 0, width, height));
    }

    void Clear(Color c, in RectF area)
    {
        static byte Part(float v) => (byte)(Math.Clamp(v, 0, 1) * 255 + 0.5f);
        Rlgl.ClearColor(Part(c.R * c.A), Part(c.G * c.A), Part(c.B * c.A), Part(c.A));
        Rlgl.EnableScissorTest();
        Rlgl.Scissor((int)area.X, (int)area.Y, (int)area.Width, (int)area.Height);
        gl.Clear(Gl.ColorBuffer);
        Rlgl.DisableScissorTest();
    }

    /// <summary>Captures what is behind a blurring graphic: draws it again at a reduced size and blurs it. Kept as long as the graphic is shown.</summary>
    void Take(Material material, ReadOnlySpan<DrawRun> before, Color? clear)
    {
        int width = Math.Max(1, PlayArea.Width / BlurShrink), height = Math.Max(1, PlayArea.Height / BlurShrink);
        if (blurred.TryGetValue(material, out var b) && (b.Width, b.Height) == (width, height)) { b.LastShown = Time.Frame; return; }
        if (b != null) DeleteTexture(b.Texture);
        b = blurred[material] = new() { Texture = CreateTexture(width, height, TextureUse.Target), Width = width, Height = height, LastShown = Time.Frame };
        uint other = CreateTexture(width, height, TextureUse.Target);

        var (own, spare) = (Target(b.Texture, width, height).Frame, Target(other, width, height).Frame);
        Begin(own, width, height, clear ?? Color.Black);
        DrawRuns(before, new(0, 0, width, height), 1f / BlurShrink, ToTexture(PlayArea.Width, PlayArea.Height));
        Rlgl.DisableColorBlend();
        for (int i = 0; i < BlurRounds; i++)
        {
            Pass(b.Texture, spare, new(1f / width, 0));
            Pass(other, own, new(0, 1f / height));
        }
        Rlgl.EnableColorBlend();
        DeleteTexture(other);
        Begin(0, Window.Width, Window.Height, null);
        Rlgl.Viewport(PlayArea.X, PlayArea.Y, PlayArea.Width, PlayArea.Height);

        void Pass(uint from, uint to, Vector2 texel)
        {
            Begin(to, width, height, null);
            blurPass ??= new(gl, "BlurPass", placed: false);
            blurPass.Use(new(1, 1, 0, 0));
            blurPass.Set(0, texel);
            gl.BindTexture(Gl.TextureArray, from);
            DrawQuads(0, 1);
        }
    }

    void ForgetHiddenBlurs()
    {
        if (blurred.Count == 0) return;
        foreach (var (material, b) in blurred)
        {
            if (b.LastShown == Time.Frame) continue;
            DeleteTexture(b.Texture);
            blurred.Remove(material);
        }
    }
}
