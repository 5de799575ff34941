using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Quests;
using Quorvel.Ui;

namespace Quorvel.Tests.Quests;

public sealed class TaskViewTests : MainScene
{
    [Fact]
    public void Every_task_of_the_game_design_has_a_description_and_icons()
    {
        var sprites = Resolve<ISpriteProvider>();
        foreach (var category in Enum.GetNames<SpriteCategories>())
            Game.Do(() => Resolve<ICoroutineService>().StartCoroutine(sprites.PreloadSpriteType(category)));
        Game.Step(1);

        var definitions = Resolve<IGameDefinitionDataProvider>();
        var tasks = definitions.GetAll<TaskPoolEntryDefinition>().Select(entry => entry.Task!)
            .Concat(definitions.GetAll<QuestlineDefinition>().SelectMany(stage => stage.Tasks).Select(task => task.Task));
        var views = tasks.ToDictionary(task => task.Id, Resolve<ITaskDataProvider>().GetViewData);

        Assert.Silent(views.Where(view => view.Value.Description is "" || view.Value.Description.AsSpan().ContainsAny('{', '|', '_'))
            .Select(view => $"{view.Key} says '{view.Value.Description}'"));
        Assert.Silent(views.SelectMany(view => new[] { view.Value.Icon, view.Value.ExtraIcon ?? view.Value.Icon }).Where(IsMissing)
            .Select(icon => $"There is no picture {icon.Category}:{icon.SpriteId}"));

        bool IsMissing(TaskIcon icon) => sprites.GetSprite(icon.SpriteId, icon.Category) is null;
    }

    sealed record Handler(string Text) : ITaskHandler
    {
        public Type HandledTaskType => typeof(OpenChestsTask);
        public TaskViewData GetViewData(Data.Tasks.Task task) => new(Text, TaskIcon.ChestIcon);
        public long GetInitialValue(Data.Tasks.Task task) => 0;
    }

    [Fact]
    public void A_later_handler_replaces_an_earlier_one_for_the_same_task_type()
    {
        var tasks = new TaskDataProvider(new(() => [new Handler("earlier"), new Handler("later")]));
        Assert.Equal("later", tasks.GetViewData(new OpenChestsTask()).Description);
    }
}
