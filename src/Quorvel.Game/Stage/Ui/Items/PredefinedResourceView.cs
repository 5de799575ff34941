using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>The player's amount of a fixed resource.</summary>
public sealed class PredefinedResourceView : ResourceView
{
    [Authored] string predefinedResourceDefinitionId = "";

    public string GetPredefinedResourceDefinitionId() => predefinedResourceDefinitionId;

    protected override void OnEnabled()
    {
        if (predefinedResourceDefinitionId.Length == 0)
            CoreLogger.Warning(LoggerGame.Game_Ui, "PredefinedResourceView: No resource definition id set!");
        else
            SetResource(resources.GetResource(predefinedResourceDefinitionId));
    }
}
