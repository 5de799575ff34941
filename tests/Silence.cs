namespace Quorvel;

static class Silence
{
    extension(Assert)
    {
        /// <summary>Fails if there are any lines, and shows them in full. Assert.Empty would cut each off after 50 characters.</summary>
        public static void Silent(IEnumerable<string> lines) => Assert.True(!lines.Any(), string.Join('\n', lines));
    }
}
