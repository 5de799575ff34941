namespace Quorvel;

static class Silence
{
    extension(Assert)
    {
        /// <summary>Fails with all that was said. Assert.Empty shows fifty letters of a line: seldom the ones that matter.</summary>
        public static void Silent(IEnumerable<string> lines) => Assert.True(!lines.Any(), string.Join('\n', lines));
    }
}
