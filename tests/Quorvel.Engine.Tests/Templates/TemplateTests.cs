using System.Numerics;

namespace Quorvel.Engine.Tests;

public sealed class TemplateTests
{
    const string Hero = """
        <svg viewBox="0 0 200 200" data-origin="100 180" data-ppu="100" xmlns="http://www.w3.org/2000/svg">
          <defs><g id="no_part"/></defs>
          <ellipse id="shadow" data-pivot="100 180" cx="100" cy="180" rx="40" ry="8"/>
          <circle id="ears" data-parent="head" data-pivot="100 60" cx="100" cy="40" r="50"/>
          <rect id="body" data-pivot="100 180" x="60" y="100" width="80" height="80"/>
          <circle id="head" data-pivot="100 100" cx="100" cy="60" r="40"/>
          <rect id="aim" data-pivot="110 130" x="110" y="120" width="80" height="20"/>
        </svg>
        """;

    const string HeroBase = """
        <Template params="sheet speed=0.4 title='no name'">
          <Object name="{sheet}" layer="World">
            <StepPlayer id="player" title="{title}">
              <steps> <WaitForStep step="#last"/> <MoveStep by="0,1,0" target="#fig"/> <MoveStep id="last" by="1,0,0"/> </steps>
            </StepPlayer>
            <HeroLook id="look" speed="{speed}" Parts="#fig/* #turn/*" turn="#turn" onHit="#icon.SetActive(false); #player.Play(2); #player.Restart"/>
            <Object name="Fig" id="fig" pos="0,-0.2"> <Figure source="{sheet}" skip="aim"/> </Object>
            <Object name="Turn" id="turn" part="{sheet}:aim"> <Object name="Aim"> <SpriteRenderer sprite="{sheet}:aim" color="#FF000080"/> </Object> </Object>
            <Object name="Icon" id="icon"/>
          </Object>
        </Template>
        """;

    [Fact]
    public void A_figure_is_built_from_its_template_and_its_copies_are_independent()
    {
        using var folder = new AssetFolder(
            ("figures/cook.svg", Hero), ("units/HeroBase.xml", HeroBase),
            ("units/cook.xml", """<Template><Use template="HeroBase" sheet="cook" speed="0.5"> <Set at="Icon" scale="2"/> <Set HeroLook.lives="3"/> </Use></Template>"""));
        using var game = folder.Start();
        var load = game.Load<SceneObject>("cook");
        Assert.Null(load.Error);
        var prototype = load.Result!;
        Assert.True(prototype.IsPrototype);

        var first = prototype.Clone();
        var second = prototype.Clone();
        var look = first.Get<HeroLook>()!;
        Assert.Equal(("cook", 6, 0.5f, 3), (first.Name, first.Layer, look.Speed, look.Lives));
        Assert.Equal("no name", first.Get<StepPlayer>()!.Title);
        Assert.Same(first.Transform.Find("Turn"), look.Turn);
        // In drawing order, although the ears are children of the head. The copy keeps this order.
        Assert.Equal(["shadow", "ears", "body", "head", "Aim"], look.Parts.Select(p => p.Owner.Name));
        Assert.Equal(look.Parts, look.Parts.OrderBy(p => p.InstanceId));
        Assert.Equal("head", look.Parts[1].Transform.Parent!.Owner.Name);

        // Positions come from the drawing: the pivot of the ears is 120 pixels above the ground, the hand 10 pixels beside the centre.
        Near(new(0, 1, 0), look.Parts[1].Transform.Position);
        Near(new(0.1f, 0.5f, 0), look.Turn!.Position);
        Assert.Equal(2, first.Transform.Find("Icon")!.LocalScale.X);

        // The steps were copied, and refer to each other's copies.
        var (steps, others) = (first.Get<StepPlayer>()!.Steps, second.Get<StepPlayer>()!.Steps);
        Assert.Same(steps[2], ((WaitForStep)steps[0]).Step);
        Assert.Same(first.Transform.Find("Fig"), ((MoveStep)steps[1]).Target);
        Assert.NotSame(steps[1], others[1]);
        ((MoveStep)steps[1]).By = default;
        look.Parts[0].Color = Color.Red;
        EngineObject.DestroyNow(look.Turn.Owner);
        Assert.Equal(Vector3.UnitY, ((MoveStep)others[1]).By);
        Assert.Equal(Color.White, second.Get<HeroLook>()!.Parts[0].Color);
        Assert.True(prototype.Get<HeroLook>()!.Turn.IsAlive());

        // Actions in the file affect the copy's own objects.
        second.Get<HeroLook>()!.OnHit.Invoke();
        Assert.False(second.Transform.Find("Icon")!.Owner.ActiveSelf);
        Assert.True(first.Transform.Find("Icon")!.Owner.ActiveSelf);
        Assert.Equal(["play 2", "restart"], second.Get<StepPlayer>()!.Done);
        Assert.Empty(first.Get<StepPlayer>()!.Done);
        Assert.Silent(game.Errors);
    }

    static void Near(Vector3 expected, Vector3 actual) => Assert.True((expected - actual).Length() < 1e-4f, $"expected {expected}, found {actual}");

    [Fact]
    public void A_scene_is_built_as_declared_with_its_services_and_assets()
    {
        using var folder = new AssetFolder(
            ("scenes/Kitchen.xml", """
                <Scene>
                  <Object name="Context"> <SceneContext name="Kitchen" installers="#setup"/> <KitchenInstaller id="setup" menu="@Menu"/> </Object>
                  <Object name="Wall" size="400,300">
                    <Object name="Clock" at="top-right" pos="-10,-20" size="50,60"/>
                    <Object name="Shelf" at="fill-top" inset="20,30,40,0" size="0,90"/>
                    <Object name="Window" at="fill" inset="10,20,30,40" pivot="0,0"/>
                    <Use template="Plate" name="Broken" at="left" active="false"/>
                  </Object>
                </Scene>
                """),
            ("views/Plate.xml", """<Template><Object name="Plate" size="80,80"><Waiter/></Object></Template>"""),
            ("data/Menu.json", """
                {
                  "$type": "Menu", "dishes": ["fish soup", "cake"], "prices": [{ "amount": 2.5, "valid": "90s" }], "plate": "@Plate",
                  "table": { "x": 3, "y": 4 }, "special": { "$type": "Menu", "dishes": "ice" }
                }
                """));
        using var game = folder.Start();
        var load = Scenes.Load("Kitchen", SceneLoadMode.Single);
        game.Frame();
        Assert.Null(load.Error);
        Assert.Silent(game.Errors);

        var menu = load.Scene!.Container!.Resolve<Menu>();
        Assert.Equal(["fish soup", "cake"], menu.Dishes);
        Assert.Equal(new Price { Amount = 2.5f, Valid = TimeSpan.FromSeconds(90) }, menu.Prices[0]);
        Assert.Equal(new(3, 4), menu.Table);
        Assert.Equal(("special", "ice"), (menu.Special!.Name, menu.Special.Dishes[0]));

        RectF Inside(string name)
        {
            var rect = (RectTransform)Scenes.FindActive("/Wall")!.Transform.Find(name)!;
            return rect.Rect with { X = rect.LocalPosition.X + rect.Rect.X, Y = rect.LocalPosition.Y + rect.Rect.Y };
        }
        Assert.Equal(new(140, 70, 50, 60), Inside("Clock"));
        Assert.Equal(new(-180, 30, 340, 90), Inside("Shelf"));
        Assert.Equal(new(-190, -110, 360, 240), Inside("Window"));
        Assert.Equal(new(-200, -40, 80, 80), Inside("Broken"));
        // Services are injected into inactive objects too.
        Assert.Same(menu, Components.First<Waiter>(inactive: true)!.Menu);
        Assert.Silent(game.Errors);
    }

    [Theory]
    [InlineData(1, "<Template><Object><HeroLock/></Object></Template>", "no component 'HeroLock', did you mean 'HeroLook'")]
    [InlineData(1, "<Template><Object><Menu/></Object></Template>", "'Menu' is not a valid component")]
    [InlineData(2, "<Template><Object>\n<HeroLook speeed='1'/></Object></Template>", "no authored member 'speeed', did you mean 'speed'")]
    [InlineData(2, "<Template><Object>\n<HeroLook speed='1,5'/></Object></Template>", "'1,5' is not a valid number")]
    [InlineData(1, "<Template><Object nmae='x'/></Template>", "no attribute 'nmae', did you mean 'name'")]
    [InlineData(1, "<Template><Object layer='Wrold'/></Template>", "no layer 'Wrold', did you mean 'World'")]
    [InlineData(1, "<Template><Object at='midle'/></Template>", "'midle' is not a valid placement")]
    [InlineData(1, "<Template><Object pos='1;2'/></Template>", "pos requires numbers, not '1;2'")]
    [InlineData(3, "<Template><Object id='a'>\n<Object id='b'/>\n<Object id='b'/></Object></Template>", "the id 'b' is already in use")]
    [InlineData(2, "<Template><Object id='turn'>\n<HeroLook turn='#trun'/></Object></Template>", "no id 'trun', did you mean 'turn'")]
    [InlineData(1, "<Template><Object><HeroLook turn='#this/Hand'/><Object name='Band'/></Object></Template>", "no 'Hand' below '#this', did you mean 'Band'")]
    [InlineData(1, "<Template><Object><SpriteRenderer/><SpriteRenderer/><HeroLook face='#this'/></Object></Template>", "has 2 components of type SpriteRenderer")]
    [InlineData(1, "<Template><Object><HeroLook onHit='#this.SetActiv(true)'/></Object></Template>", "no action 'SetActiv', did you mean 'SetActive'")]
    [InlineData(1, "<Template><Object><HeroLook onHit='#this.SetActive'/></Object></Template>", "SetActive requires a Boolean")]
    [InlineData(1, "<Template><Object><SpriteRenderer sprite='cook:haed'/></Object></Template>", "'cook' has no picture 'haed', did you mean 'head'")]
    [InlineData(1, "<Template><Object><SpriteRenderer sprite='@Good'/></Object></Template>", "'@Good' is not a valid Sprite")]
    [InlineData(1, "<Template><Object><HeroLook plate='@Good'/></Object></Template>", "'@Good' is not a valid Waiter")]
    [InlineData(1, "<Template><Object><HeroLook menu='@Meny'/></Object></Template>", "no asset 'Meny'")]
    [InlineData(1, "<Template><Use template='Good' size='1,2' sise='3'/></Template>", "no parameter 'sise', did you mean 'size'")]
    [InlineData(1, "<Template><Use template='NeedsMore'/></Template>", "the parameter 'more' is missing")]
    [InlineData(2, "<Template><Use template='Good'>\n<Set at='Heart' active='false'/></Use></Template>", "no 'Heart' below 'Good', did you mean 'Head'")]
    [InlineData(1, "<Template><Object name='{who}'/></Template>", "no parameter 'who'")]
    [InlineData(1, "<Template><Use template='Faulty'/></Template>", "'Faulty' would contain itself")]
    [InlineData(2, "<Template><Object><StepPlayer>\n<steps><MovStep/></steps></StepPlayer></Object></Template>", "no Step 'MovStep', did you mean 'MoveStep'")]
    [InlineData(1, "<Template><Object><Text style='Titel'/></Object></Template>", "no text style 'Titel', did you mean 'Title'")]
    [InlineData(1, "<Template><Object><SpriteRenderer sortingLayer='Unti'/></Object></Template>", "no sorting layer 'Unti', did you mean 'Unit'")]
    [InlineData(2, "<Template><Object>\n</Template>", "does not match")]
    [InlineData(1, "<Template><Object/><Object/></Template>", "exactly one Object")]
    public void Faults_are_reported_with_their_line_and_a_suggestion(int line, string content, string message)
    {
        using var folder = new AssetFolder(("figures/cook.svg", Hero), ("Faulty.xml", content), ("project.json", """{ "textStyles": { "Title": {} } }"""),
            ("Good.xml", "<Template><Object name='Good'><Object name='Head'/></Object></Template>"),
            ("NeedsMore.xml", "<Template params='more'><Object name='{more}'/></Template>"));
        using var game = folder.Start();
        var handle = game.Load<SceneObject>("Faulty");
        Assert.Equal(AssetStatus.Failed, handle.Status);
        string fault = Assert.Single(Assert.IsType<AuthoringException>(handle.Error).Faults);
        Assert.StartsWith($"Faulty.xml({line}): ", fault);
        Assert.Contains(message, fault);
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void A_missing_reference_is_logged_but_does_not_keep_the_file_from_loading()
    {
        using var folder = new AssetFolder(("Look.xml", "<Template><Object>\n<HeroLook plate='@Plaet'/></Object></Template>"), ("Plate.xml", "<Template><Object/></Template>"));
        using var game = folder.Start();
        var look = game.Load<SceneObject>("Look").Result!.Get<HeroLook>()!;
        Assert.False(look.Plate!.IsValid);
        Assert.Equal("Look.xml(2): there is no asset 'Plaet', did you mean 'Plate'?", Assert.Single(game.Errors));
    }
}

// Classes that the files of these tests use.

sealed class HeroLook : Component
{
    [Authored] float _speed = 1;
    [Authored] internal SpriteRenderer[] Parts = [];
    [Authored] internal int Lives { get; private set; }
    [Authored] internal Transform? Turn { get; private set; }
    [Authored] internal ActionList OnHit { get; } = new();
    [Authored] internal SpriteRenderer? Face;
    [Authored] internal ComponentRef<Waiter>? Plate;
    [Authored] internal Menu? Menu;
    internal float Speed => _speed;
}

sealed class StepPlayer : Component
{
    internal readonly List<string> Done = [];

    [Authored] internal List<Step> Steps = [];
    [Authored] internal string Title = "";

    [AuthoredAction] internal void Play(int times) => Done.Add($"play {times}");
    [AuthoredAction] internal void Restart() => Done.Add("restart");
}

[AuthoredType] abstract class Step;

sealed class MoveStep : Step
{
    [Authored] internal Vector3 By;
    [Authored] internal Transform? Target;
}

sealed class WaitForStep : Step
{
    [Authored] internal Step? Step;
}

sealed class Menu : ConfigAsset
{
    [Authored] internal string[] Dishes = [];
    [Authored] internal List<Price> Prices = [];
    [Authored] internal ComponentRef<Waiter>? Plate;
    [Authored] internal Menu? Special;
    [Authored] internal System.Drawing.Point Table;
}

record struct Price
{
    [Authored] internal float Amount;
    [Authored] internal TimeSpan Valid;
}

sealed class KitchenInstaller : InstallerComponent
{
    [Authored] Menu menu = null!;
    public override void InstallBindings(Binder b) => b.Bind<Menu>().FromInstance(menu);
}

sealed class Waiter : Component
{
    [Inject] internal Menu Menu = null!;
}
