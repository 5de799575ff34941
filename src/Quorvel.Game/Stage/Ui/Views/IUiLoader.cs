using System.Collections;

namespace Quorvel.Ui;

/// <summary>Brings a view's template into the scene and takes it away again.</summary>
public interface IUiLoader
{
    /// <param name="callback">Is always called; without a presenter where there is none.</param>
    IEnumerator LoadUi(IUiDefinition definition, Action<IUiDefinition, UiPresenter?> callback);

    void UnloadUi(UiPresenter presenter);

    /// <summary>One more of the same template.</summary>
    UiPresenter Instantiate(UiPresenter presenter);
}
