using System.Numerics;

namespace Quorvel.Engine.Tests;

public sealed class ControlTests : IDisposable
{
    readonly Stage stage = new();
    public void Dispose() => stage.Dispose();

    T Control<T>(string name, float y = 0) where T : Component, new()
    {
        var image = stage.Box<Image>(name, 0, y, 200, 80);
        return image.Owner.Add<T>();
    }

    void Tap(string path)
    {
        stage.Game.Touch.Tap(path);
        stage.Game.Step(0.1f);
    }

    [Fact]
    public void A_button_in_a_disabled_group_looks_disabled_and_ignores_taps()
    {
        var button = Control<Button>("Play");
        int clicks = 0;
        button.OnClick.Add(() => clicks++);
        Tap("Play");
        Assert.Equal(1, clicks);

        var group = stage.Canvas.Owner.Add<CanvasGroup>();
        group.Interactable = false;
        stage.Game.Frame();
        Assert.False(button.IsInteractable());
        Assert.Equal(button.DisabledColor, Assert.Single(DrawList.Capture()).Color);
        Tap("Play");
        Assert.Equal(1, clicks);
        group.Interactable = true;
        stage.Game.Frame();
        Assert.Equal(Color.White, Assert.Single(DrawList.Capture()).Color);
        Tap("Play");
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void Switching_on_a_toggle_first_switches_off_the_other_one_in_its_group()
    {
        var seen = new List<string>();
        var group = new SceneObject("Group").Add<ToggleGroup>();
        var toggles = new[] { Control<Toggle>("A", 100), Control<Toggle>("B") };
        foreach (var t in toggles)
        {
            t.Group = group;
            t.OnValueChanged.Add(on => seen.Add($"{t.Name} {on}"));
        }
        Tap("A");
        Tap("B");
        Tap("B");
        toggles[1].IsOn = true;
        Assert.Equal(["A True", "A False", "B True"], seen);
        group.AllowNone = true;
        Tap("B");
        Assert.False(group.IsAnyOn);
    }

    [Fact]
    public void A_slider_follows_the_finger_within_its_range_and_an_empty_range_is_full()
    {
        var slider = Control<Slider>("Volume");
        slider.Handle = stage.Box("Handle", 0, 0, 20, 20, slider.Rect);
        slider.Fill = stage.Box("Fill", 0, 0, 0, 0, slider.Rect);
        (slider.Value, slider.Max) = (5, 10);                             // a file may contain the value before the range
        Assert.Equal(0.5f, slider.NormalizedValue);
        var values = new List<float>();
        slider.OnValueChanged.Add(values.Add);
        stage.Game.Touch.Drag(new Vector2(540, 960), new(590, 960), 0.05f);
        stage.Game.Step(0.2f);
        Assert.Equal(7.5f, slider.Value, 1e-4);
        Assert.Equal(150, slider.Fill.Rect.Width, 1e-3);
        slider.Value = 99;
        Assert.Equal(10, values[^1]);
        int told = values.Count;
        slider.Value = 12;
        Assert.Equal(told, values.Count);

        (slider.Min, slider.Max) = (0, 0);
        Assert.Equal(1, slider.NormalizedValue);
    }

    [Fact]
    public void An_input_field_accepts_text_up_to_its_limit_and_reports_each_change()
    {
        var field = Control<InputField>("Name");
        field.Label = stage.Box<Text>("Label", 0, 0, 180, 60, field.Rect);
        field.CharacterLimit = 6;
        var heard = new List<string>();
        field.OnValueChanged.Add(heard.Add);
        var touch = stage.Game.Touch;
        void Do(params EditKey[] keys)
        {
            foreach (var k in keys) touch.Key(k);
            stage.Game.Step(0.05f);
        }

        touch.Type("lost");
        Tap("Name");
        touch.Type("Zoë");
        stage.Game.Step(0.1f);
        Assert.Equal(["Z", "Zo", "Zoë"], heard);

        int refused = 0;
        field.OnFull.Add(() => refused++);
        stage.Game.Clipboard.Text = "𝄞\n𝄞";
        Do(EditKey.Home, EditKey.Paste);
        Assert.Equal(1, refused);
        Assert.Equal("𝄞 Zoë", field.Text);                               // the second clef needs two code units, but only one is left
        Do(EditKey.Delete, EditKey.Left, EditKey.Delete, EditKey.End, EditKey.Backspace);
        Assert.Equal("𝄞o", field.Text);
        Do(EditKey.SelectAll, EditKey.Cut);
        Assert.Equal(("", "𝄞o"), (field.Text, stage.Game.Clipboard.Text));

        field.ContentType = ContentType.Password;
        field.Text = "a<b>b";
        Assert.Equal("•••••", field.Label.Content);
        field.ContentType = ContentType.Standard;
        field.RefreshDisplay();
        Assert.Equal(5, field.Label.CharacterCount);

        string? sent = null;
        field.OnSubmit.Add(s => sent = s);
        Do(EditKey.Enter);
        Assert.Equal("a<b>b", sent);
        Assert.False(field.IsFocused);

        field.Focus();
        stage.Box<Image>("Elsewhere", 0, 500, 50, 50);
        Tap("Elsewhere");
        Assert.False(field.IsFocused);
    }

    [Fact]
    public void A_dropdown_opens_takes_a_choice_and_closes_when_something_else_is_touched()
    {
        var dropdown = Control<Dropdown>("Language");
        dropdown.Label = stage.Box<Text>("Label", 0, 0, 180, 60, dropdown.Rect);
        var list = stage.Box("List", 0, -300, 200, 300, dropdown.Rect);
        list.Owner.Add<VerticalGroup>();
        dropdown.List = list;
        dropdown.Item = stage.Box<Image>("Item", 0, 0, 200, 80, list).Owner.Add<Button>();
        stage.Box<Text>("Name", 0, 0, 180, 60, dropdown.Item.Rect);
        list.Owner.SetActive(false);
        dropdown.Value = -1;                                              // nothing to choose from yet
        dropdown.Options = ["Deutsch", "English", "Français"];
        dropdown.RefreshDisplay();
        var values = new List<int>();
        dropdown.OnValueChanged.Add(values.Add);

        Tap("Language/Label");
        Tap("List/Item[2]");
        Assert.Equal([2], values);
        Assert.Equal(("Français", false), (dropdown.Label.Content, list.Owner.ActiveSelf));

        Tap("Language/Label");
        Assert.True(list.Owner.ActiveSelf);
        stage.Box<Image>("Elsewhere", 0, 800, 50, 50);
        Tap("Elsewhere");
        Assert.False(list.Owner.ActiveSelf);
        Assert.Equal(1, list.ChildCount);

        // Also after an entry was pressed but not chosen.
        Tap("Language/Label");
        stage.Game.Touch.Drag("List/Item[2]", "Elsewhere");
        stage.Game.Step(0.5f);
        Assert.True(list.Owner.ActiveSelf);
        Tap("Elsewhere");
        Assert.False(list.Owner.ActiveSelf);
    }

    [Fact]
    public void A_screen_loaded_from_a_file_has_the_declared_layout_and_actions()
    {
        var load = AssetSystem.Load<SceneObject>("Screen");
        stage.Game.RunUntil(() => load.IsDone, 5);
        Assert.Null(load.Error);
        var screen = load.Result!.Clone();
        stage.Game.Frame();

        var name = (RectTransform)screen.Transform.Find("Bar/Name")!;
        Assert.Equal(new(1080 - 40 - 20 - 8 - 100, 120), name.Rect.Size);
        Assert.Equal(1920 - 30 - 60, Stage.MiddleOf(name).Y, 0.01);
        var list = (RectTransform)screen.Transform.Find("Window/List")!;
        Assert.Equal(610, list.Rect.Height);
        Assert.Equal(Color.Red, screen.Find<GradientEffect>()!.ColorKeys[0].Color);

        Tap("Screen/Close");
        Assert.False(list.Owner.ActiveSelf);
        EngineObject.DestroyNow(screen);
    }
}
