using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Data;
using Quorvel.GameStates;

namespace Quorvel.MainMenu;

sealed class MainMenuContextState : AGameContextState, IMailBoxHandler
{
    readonly IMailBoxService mailBox;
    readonly IAssetLoader assetLoader;

    public MainMenuContextState(IMailBoxService mailBox, IAssetLoader assetLoader)
    {
        this.mailBox = mailBox;
        this.assetLoader = assetLoader;
        mailBox.RegisterMailBoxHandler<MemoryReductionRequestedMail>(this);
    }

    public string MailBoxId => nameof(MainMenuContextState);
    protected override string StateScenePath => "scenes/MainMenuContextScene";
    protected override bool ActivateStateSceneAfterLoad => true;

    /// <summary>A battle had no time to make room: between two places nobody minds the pause.</summary>
    protected override IEnumerator BeforeContextLoading()
    {
        if (mailBox.CollectMails<MemoryReductionRequestedMail>(this).Count > 0)
            assetLoader.UnloadAllUnusedAssets();
        yield break;
    }
}
