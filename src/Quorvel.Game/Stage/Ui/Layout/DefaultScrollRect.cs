using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A scroll view with the game's standard wheel speed, which can also be dragged by the gaps in its content.</summary>
public sealed class DefaultScrollRect : ScrollView
{
    public const float DefaultScrollSensitivity = 60;

    [Authored] float scrollSpeed = 1;

    protected override void OnStart()
    {
        ScrollSensitivity = scrollSpeed * DefaultScrollSensitivity;
        if (Content is { } content && content.Owner.Get<Graphic>() is null)
            content.Owner.Add<EmptyGraphic>();
    }
}
