using System.Globalization;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.PowerUps;

/// <summary>A power-up in the collection; locked ones are shown as a covered dish.</summary>
public sealed class PowerUpItemView : Component, ILockableCollectionItem<PowerUpDefinition>
{
    [Authored] Image icon = null!;
    [Authored] Text nameText = null!;
    [Authored] Text? descriptionText;
    [Authored] Text? unlockTrophiesText;
    [Authored] ObjectStateSelector stateSelector = null!;
    [Authored] string lockedStateName = "Locked";
    [Authored] string unlockedStateName = "Unlocked";

    PowerUpViewData data = null!;

    public PowerUpDefinition Definition => data.Definition;
    public bool Unlocked => !data.Locked;
    public Action<PowerUpViewData>? Clicked { get; set; }

    public void SetView(PowerUpViewData uiData)
    {
        data = uiData;
        stateSelector.SetState(uiData.Locked ? lockedStateName : unlockedStateName);
        unlockTrophiesText?.SetFormatted("{0}", Definition.UnlockTrophies);
        if (uiData.Locked)
            return;
        icon.Sprite = uiData.Icon;
        nameText.Content = Definition.GetLocalizedName();
        descriptionText?.Content = Definition.GetLocalizedDescription(level: 1);
    }

    [AuthoredAction] public void Click() => Clicked?.Invoke(data);
}
