using Newtonsoft.Json;

namespace Quorvel.Simulation.Tests;

/// <summary>How graphs are stored, and which errors are detected before they run.</summary>
public class GraphFormatTests
{
    const string Model = "Game.Features.Battle.Model";
    const string StartClass = $"{Model}.Definitions.General.StartDefinition, Battle.Model";

    [Fact]
    public void Stored_graphs_are_parsed()
    {
        // Includes names in any case, unknown members, enums as numbers or names, and an unnecessary type name.
        var models = BehaviorSerializerSettings.Parse("x", $$"""
            [{
              "$type": "{{Model}}.BehaviorModel, Battle.Model", "behaviorid": "x", "ISPASSIVE": true, "editorLayout": { "zoom": 2 },
              "NodeDefinitions": [
                { "$type": "{{Model}}.Definitions.General.StartDefinition, Battle.Model", "Id": { "$type": "Core.DefinitionId, Core", "value": 7 } },
                { "$type": "{{Model}}.Definitions.Actions.AddModifierDefinition, Battle.Model", "id": { "value": 8 },
                  "ModifierTag": 2, "replaceExisting": true },
                { "$type": "{{Model}}.Definitions.Values.ValueDefinition, Battle.Model", "Id": { "value": 9 },
                  "ValueFix": { "$type": "Core.Fix64, Core", "m_rawValue": 6442450944, "RawValue": 6442450944 }, "Type": "Fix64" }
              ],
              "Links": [
                { "SourceId": { "value": 7 }, "TargetId": { "value": 8 } },
                { "SourceId": { "value": 9 }, "SourcePortId": 12, "TargetId": { "value": 8 }, "TargetPortId": 12 }
              ]
            }, {}]
            """);

        Assert.Equal(("x", true, 3), (models[0].BehaviorId, models[0].IsPassive, models[0].NodeDefinitions.Count));
        var slow = Assert.IsType<AddModifierDefinition>(models[0].GetDefinition(new DefinitionId(8)));
        Assert.Equal((ModifierTag.Slow, Target.Other, true, false), (slow.ModifierTag, slow.Target, slow.ReplaceExisting, slow.ForceAdd));
        Assert.Equal((Fix64)1.5f, Assert.IsType<ValueDefinition>(models[0].NodeDefinitions[2]).ValueFix);
        Assert.Equal(new LinkData(new DefinitionId(7), PortId.Control, new DefinitionId(8), PortId.Control), models[0].Links[0]);
        Assert.Equal(0, (int)Assert.IsType<StartDefinition>(Assert.Single(models[1].NodeDefinitions)).Id);
    }

    [Fact]
    public void Every_node_type_can_be_stored_and_created()
    {
        var types = typeof(Definition).Assembly.GetTypes();
        var classes = types.Where(type => type.IsSubclassOf(typeof(Definition)) && !type.IsAbstract).ToList();
        Assert.Equal(99, classes.Count);

        var model = new BehaviorModel("all", default)
        {
            NodeDefinitions = [.. classes.Select((type, number) =>
            {
                var definition = (Definition)Activator.CreateInstance(type)!;
                definition.Id = new DefinitionId(number);
                return definition;
            })],
        };
        var json = JsonConvert.SerializeObject(new[] { model }, BehaviorSerializerSettings.Settings);
        var read = BehaviorSerializerSettings.Parse("all", json)[0];
        Assert.Equal(classes, read.NodeDefinitions.Select(definition => definition.GetType()));
        Assert.All(read.NodeDefinitions, definition => Assert.NotNull(definition.CreateNode()));
    }

    [Theory]
    [InlineData("""{ "$type": "System.IO.FileStream, mscorlib" }""", "'System.IO.FileStream, mscorlib'. Path '[0].NodeDefinitions[0].$type'")]
    [InlineData($$"""{ "Id": { "value": 1 }, "$type": "{{StartClass}}" }""", "abstract class")]
    [InlineData("{", "Invalid")]
    public void Parsing_throws_for_invalid_nodes(string node, string reason)
    {
        var exception = Assert.Throws<BehaviorException>(
            () => BehaviorSerializerSettings.Parse("unit_x", $$"""[{ "behaviorId": "unit_x", "NodeDefinitions": [{{node}}] }]"""));
        Assert.StartsWith("Behavior unit_x: ", exception.Message);
        Assert.Contains(reason, exception.Message);
    }

    [Theory]
    [InlineData("1 Start; 1:0>2:0", "Definition with id 2 not found.")]
    [InlineData("1 DebugLog; 2 DebugLog; 1:0>2:0", "start node")]
    [InlineData("""
        1 Start; 2 IfCondition; 3 Value{Type Boolean};
        1:0>2:0, 3:16>2:16
        """, "Invalid port Bool requested from output node StaticValue")]
    [InlineData("1 Start; 2 Attack{TargetType None}; 1:0>2:0", "Cannot create AttackNode for type None!")]
    [InlineData("""
        1 Start; 2 DebugLog; 3 MathOperation; 4 MathOperation;
        1:0>2:0, 3:33>4:37, 4:33>3:37
        """, "node 4 (MathOperationNode) depends on itself")]
    public void Creating_an_invalid_graph_throws(string graph, string reason)
    {
        var exception = Assert.Throws<BehaviorException>(() => new BehaviorFactory().CreateBehavior(GraphText.Parse("unit_x", graph)));
        Assert.StartsWith("Behavior unit_x: ", exception.Message);
        Assert.Contains(reason, exception.Message);
    }

    [Fact]
    public void DeadLinks_lists_links_without_effect()
    {
        var factory = new BehaviorFactory();
        factory.CreateBehavior(GraphText.Parse("x", "1 Start; 2 Delay; 3 Value{Type Integer}; 1:0>2:0, 3:12>2:15, 3:12>2:12, 2:1>1:0"));
        Assert.Equal(
            [
                "Behavior x: Value of node 3 (StaticValue`1) cannot be linked to Delay of node 2 (SecondsDelayNode).",
                "Behavior x: Value of node 3 (StaticValue`1) cannot be linked to Value of node 2 (SecondsDelayNode).",
                "Behavior x: ControlFalse of node 2 (SecondsDelayNode) cannot be linked to Control of node 1 (StartNode).",
            ],
            factory.DeadLinks);
    }
}
