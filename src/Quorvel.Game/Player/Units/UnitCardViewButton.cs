using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <summary>Makes a hero's card tappable.</summary>
public sealed class UnitCardViewButton : Component
{
    [Authored] UnitCardView unitCardView = null!;

    [Inject] readonly IMessageHubService messageHub = null!;

    public event Action<UnitDefinition>? OnUnitCardSelected;

    [AuthoredAction]
    public void Choose()
    {
        if (unitCardView.GetUnitDefinition() is { } unit)
            OnUnitCardSelected?.Invoke(unit);
        else
            messageHub.Publish(new FloatingTextMessages.SpawnFloatingTextMessage(LocaKeys.Base.Hints.EmptyUnitSlot, IsLocaId: true));
    }
}
