using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>One of the portraits that the player can choose.</summary>
public sealed class PlayerPortrait : Component
{
    [Authored] Image portraitImage = null!;
    [Authored] SceneObject? selectedBackground;

    [Inject] readonly IconFactory icons = null!;

    int portraitId;
    bool isSelected;

    public Action<int>? OnClick { get; set; }

    [AuthoredAction] public void Choose() => OnClick?.Invoke(portraitId);
    protected override void OnEnabled() => SetSelected(isSelected);

    public void SetSelected(bool selected)
    {
        isSelected = selected;
        selectedBackground?.SetActive(selected);
    }

    public void SetPortrait(int id)
    {
        portraitId = id;
        portraitImage.Sprite = icons.GetPlayerPortrait(id);
    }
}
