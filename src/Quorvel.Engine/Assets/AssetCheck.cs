using System.Collections.Concurrent;

namespace Quorvel.Engine;

/// <summary>An asset that names what is still to be made. That is no fault, but worth knowing.</summary>
public interface IUnfinishedAsset { IEnumerable<string> Missing { get; } }

/// <summary>Loads everything once, without a window: nobody should learn from a player that a file is faulty.</summary>
public static class AssetCheck
{
    /// <param name="missing">Receives what is still to be made.</param>
    /// <returns>All that is wrong: "file(line): what".</returns>
    public static IReadOnlyList<string> Run(EngineOptions options, List<string>? missing = null)
    {
        using var host = HeadlessHost.Start(options);
        var index = AssetIndex.Current;
        var faults = new ConcurrentBag<string>();
        Parallel.ForEach(index.All.SelectMany(f => f.Pictures), path =>
        {
            try { new SvgFile(path).Open().Dispose(); }
            catch (Exception e) { faults.Add(e.Message); }
        });
        foreach (var file in index.All)
            try { Load(file, missing); }
            catch (AuthoringException e)
            {
                foreach (string fault in e.Faults) faults.Add(fault);
            }
            catch (Exception e) { faults.Add($"{file}: {e.Message}"); }
        foreach (string font in ProjectSettings.Current.Fonts.Values.SelectMany(f => f))
            try
            {
                // Some have only the letters that others lack.
                if (!host.Fonts.HasGlyph(font, 'A') && !host.Fonts.HasGlyph(font, 'Я')) faults.Add($"fonts/{font}: it is damaged, or has no letters");
            }
            catch (Exception e) { faults.Add($"project.json: {e.Message}"); }
        // What objects complained of when they were read and copied, and what the index found.
        // Who suffers from a faulty file is no news beside the fault itself, and there may be hundreds.
        var all = faults.Concat(host.Errors).Where(f => !f.EndsWith(AuthoredReader.Suffers, StringComparison.Ordinal))
            .Select(f => f.Replace(options.Assets + Path.DirectorySeparatorChar, ""));
        return [.. all.Distinct().Order(StringComparer.Ordinal)];
    }

    static void Load(AssetFile file, List<string>? missing)
    {
        // Such templates are checked where others use them.
        if (file is { Kind: AssetKind.Template, MadeFor: null } && TemplateBuilder.NeedsParameters(AuthoredFile.Read(file.Path))) return;
        // Json that cannot be read does not say what it is, and passes for a text.
        if (file.Kind == AssetKind.Text && Path.GetExtension(file.Path) == ".json") AuthoredFile.Read(file.Path);
        var asset = file.Kind == AssetKind.Scene ? AssetStore.Read(new TreeAsset(file)) : AssetStore.Take(file);
        AssetStore.Finish(asset);
        if (asset.Object is SceneObject prototype) Cloner.Copy(prototype);
        if (asset.Object is IUnfinishedAsset unfinished) missing?.AddRange(unfinished.Missing);
    }
}
