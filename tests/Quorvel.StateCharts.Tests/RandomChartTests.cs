namespace Quorvel.StateCharts.Tests;

public class RandomChartTests
{
    /// <summary>
    /// For any chart and any events: a state is only entered directly inside the state entered last, only the state entered last is
    /// left, and each step ends in a state without inner states.
    /// </summary>
    [Fact]
    public void Active_states_always_lie_inside_each_other()
    {
        for (var seed = 0; seed < 500; seed++)
        {
            var chart = new RandomChart(seed);
            for (var i = 0; i < 30; i++)
            {
                chart.LetSomethingHappen();
                Assert.True(chart.Problem is null, $"Seed {seed}, step {i}: {chart.Problem}");
            }
        }
    }

    sealed class RandomChart
    {
        static readonly IStateChartEvent[] Events = [.. Enumerable.Range(0, 3).Select(_ => StateChartFactory.CreateEvent())];

        readonly Random random;
        readonly IStateChart chart;
        readonly List<Node> nodes = [];
        readonly Stack<Node> entered = [];
        readonly List<IStateChartDoActivity> activities = [];

        public RandomChart(int seed)
        {
            random = new Random(seed);
            chart = StateChartFactory.Create(Declare);
            chart.Start();
        }

        public string? Problem { get; private set; }

        public void LetSomethingHappen()
        {
            if (activities.Count > 0 && random.Next(4) == 0)
            {
                activities[random.Next(activities.Count)].Complete();
            }
            else
            {
                chart.Trigger(Events[random.Next(Events.Length)]);
            }

            if (entered.Peek().IsComposite)
            {
                Problem ??= $"{entered.Peek().Name} was entered, but nothing inside it";
            }
        }

        void Declare(IStateChartEditor editor)
        {
            AddStates(editor, null, depth: 0);
            foreach (var node in nodes)
            {
                for (var i = random.Next(4); i > 0; i--)
                {
                    var transition = node.Editor.Event(Events[random.Next(Events.Length)]);
                    if (random.Next(5) > 0)
                    {
                        transition.Target(nodes[random.Next(nodes.Count)].Editor);
                    }
                }
            }
        }

        void AddStates(IStateChartEditor editor, Node? parent, int depth)
        {
            var first = nodes.Count;
            for (var i = random.Next(1, 4); i > 0; i--)
            {
                var node = new Node($"{parent?.Name}/{i}", parent, editor.State(), depth < 3 && random.Next(2) == 0);
                nodes.Add(node);
                node.Editor.Entry(() => Enter(node));
                node.Editor.Exit(() => Leave(node));
                if (node.IsComposite)
                {
                    AddStates(node.Editor.Nest(), node, depth + 1);
                }
                else if (random.Next(2) == 0)
                {
                    node.Editor.Do(activities.Add);
                    node.Editor.Transition().Target(nodes[random.Next(nodes.Count)].Editor);
                }
            }

            editor.Initial().Transition().Target(nodes[first].Editor);
        }

        void Enter(Node node)
        {
            if (entered.TryPeek(out var last) ? last != node.Parent : node.Parent is not null)
            {
                Problem ??= $"{node.Name} was entered inside {last?.Name ?? "nothing"}";
            }

            entered.Push(node);
        }

        void Leave(Node node)
        {
            if (!entered.TryPop(out var last) || last != node)
            {
                Problem ??= $"{node.Name} was left before {last?.Name ?? "it was entered"}";
            }
        }
    }

    sealed record Node(string Name, Node? Parent, IStateChartStateEditor Editor, bool IsComposite);
}
