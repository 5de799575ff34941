using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A scroll view whose wheel is as fast as everywhere else, and that can be dragged where its content leaves room.</summary>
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
