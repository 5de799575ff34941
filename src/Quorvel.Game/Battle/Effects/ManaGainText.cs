using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;

namespace Quorvel.Battle;

/// <summary>Says how much mana an effect has brought.</summary>
sealed class ManaGainText : Component, IVFXSetter
{
    [Authored] Text text = null!;

    public void Set(object value)
    {
        if (value is Fix64 gain)
            text.Content = NumberLocalization.ToAddedValue((int)Fix64.Round(gain));
    }
}
