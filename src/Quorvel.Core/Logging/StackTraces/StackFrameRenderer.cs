using System.Diagnostics;
using System.Globalization;
using System.Text;

namespace Quorvel.Core;

/// <summary>Writes a frame as Class.Method(Type name):line.</summary>
public sealed class StackFrameRenderer
{
    public bool RenderFullClassType { get; init; }
    public bool RenderParameterNames { get; init; }

    public void RenderFrame(StringBuilder text, StackFrame frame)
    {
        if (frame.GetMethod() is not { } method)
        {
            text.Append("<UnknownMethod>");
            return;
        }

        var type = method.DeclaringType;
        text.Append(type is null ? "<UnknownClass>" : RenderFullClassType ? type.FullName : type.Name);
        text.Append('.').Append(method.Name).Append('(');
        text.AppendJoin(", ", method.GetParameters().Select(parameter =>
            RenderParameterNames ? $"{parameter.ParameterType.Name} {parameter.Name}" : parameter.ParameterType.Name));
        text.Append(')');
        if (frame.GetFileLineNumber() is > 0 and var line)
            text.Append(CultureInfo.InvariantCulture, $":{line}");
    }
}
