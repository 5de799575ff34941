using System.Xml.Linq;
using Quorvel.Engine;

namespace Quorvel.Tests.TutorialScenes;

public sealed class IntroductionTests
{
    [Fact]
    public void All_speakers_are_preloaded()
    {
        using var files = new GameFiles();
        var speakers = XDocument.Load(Path.Combine(GameFiles.Assets, "tutorials", "IntroCutscene.xml")).Descendants()
            .Where(step => step.Attribute("text") is not null)
            .Select(step => "animation_" + ((string?)step.Attribute("who") ?? "unit_priestess"))
            .Distinct();

        var preloaded = AssetSystem.Locate("tutorial_character", typeof(SceneObject)).Result!;
        Assert.Equal(speakers.Order(), preloaded.Select(asset => Path.GetFileNameWithoutExtension(asset.PrimaryAddress)).Order());
    }
}
