using System.Collections;

namespace Quorvel.Ui;

/// <summary>Creates views from their templates, and unloads them.</summary>
public interface IUiLoader
{
    /// <param name="callback">Always called. The presenter is null if loading has failed.</param>
    IEnumerator LoadUi(IUiDefinition definition, Action<IUiDefinition, UiPresenter?> callback);

    void UnloadUi(UiPresenter presenter);

    /// <summary>Creates another copy of the presenter's template.</summary>
    UiPresenter Instantiate(UiPresenter presenter);
}
