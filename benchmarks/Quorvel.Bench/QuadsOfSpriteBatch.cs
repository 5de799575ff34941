using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Quorvel.Bench;

sealed class QuadsOfSpriteBatch : Game
{
    readonly Texture2D[] pages = new Texture2D[Quads.Pages];
    SpriteBatch batch = null!;
    float turned;

    QuadsOfSpriteBatch()
    {
        _ = new GraphicsDeviceManager(this) { PreferredBackBufferWidth = Quads.Width, PreferredBackBufferHeight = Quads.Height, SynchronizeWithVerticalRetrace = false };
        IsFixedTimeStep = false;
        InactiveSleepTime = TimeSpan.Zero;
    }

    public static double Measure()
    {
        using var game = new QuadsOfSpriteBatch();
        return Quads.Cost(turned =>
        {
            game.turned = turned;
            game.RunOneFrame();
        });
    }

    protected override void LoadContent()
    {
        batch = new(GraphicsDevice);
        byte[] pixels = Quads.Paint();
        for (int i = 0; i < pages.Length; i++)
        {
            pages[i] = new(GraphicsDevice, Quads.PageSize, Quads.PageSize);
            pages[i].SetData(pixels);
        }
    }

    protected override void Draw(GameTime time)
    {
        GraphicsDevice.Clear(Color.Black);
        batch.Begin(samplerState: SamplerState.LinearClamp);
        var origin = new Vector2(Quads.PictureSize / 2f);
        foreach (ref readonly var q in Quads.All.AsSpan())
            batch.Draw(pages[q.Page], new Vector2(q.At.X, q.At.Y), new Rectangle(q.Column * Quads.PictureSize, q.Row * Quads.PictureSize, Quads.PictureSize, Quads.PictureSize),
                new Color(q.Red, q.Green, q.Blue), q.Turn + turned, origin, 1, SpriteEffects.None, 0);
        batch.End();
    }
}
