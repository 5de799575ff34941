using Quorvel.Engine;
using Quorvel.Performance;

namespace Quorvel.Tests.Performance;

public sealed class FrameRecorderTests
{
    [Theory]
    [InlineData(null, "png")]
    [InlineData(80, "jpg")]
    public void Frames_are_numbered_and_written_in_order(int? quality, string extension)
    {
        string folder = Directory.CreateTempSubdirectory("quorvel-film-").FullName;
        using (var game = HeadlessHost.Start())
        {
            int usual = App.TargetFrameRate;
            var recorder = FrameRecorder.DoCreate(Path.Combine(folder, "film"), resolutionFactor: 1, frameRate: 12, quality);
            Assert.Equal(12, App.TargetFrameRate);
            recorder.Keep([1]);
            recorder.Keep([2, 2]);
            var written = recorder.DoDestroy();
            Assert.Equal(usual, App.TargetFrameRate);
            game.RunUntil(() => written.IsCompleted, maxSeconds: 10);
        }

        var files = new DirectoryInfo(Path.Combine(folder, "film")).GetFiles().OrderBy(file => file.Name).ToList();
        Assert.Equal([1, 2], files.Select(file => file.Length));
        Assert.Equal([$"_00000.{extension}", $"_00001.{extension}"], files.Select(file => file.Name[^10..]));
        Directory.Delete(folder, recursive: true);
    }
}
