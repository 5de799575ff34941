using System.Collections.Concurrent;

namespace Quorvel.Engine;

/// <summary>An asset that lists what is still missing from it. This is reported, but isn't a fault.</summary>
public interface IUnfinishedAsset { IEnumerable<string> Missing { get; } }

/// <summary>Loads every asset once, without a window, to find faulty files before a player does.</summary>
public static class AssetCheck
{
    /// <param name="missing">Receives what unfinished assets list as missing.</param>
    /// <returns>All faults, as "file(line): fault".</returns>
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
        var authored = new List<(string Fault, AssetFile In)>();
        foreach (var file in index.All)
            try { Load(file, missing); }
            catch (AuthoringException e) { authored.AddRange(e.Faults.Select(f => (f, file))); }
            catch (Exception e) { faults.Add($"{file}: {e.Message}"); }
        // A faulty parameter is found in the template that it is passed to, so the file that passes it is named too.
        foreach (var found in authored.GroupBy(a => a.Fault, a => a.In))
        {
            bool isPassed = found.ToArray() is [{ Kind: AssetKind.Template or AssetKind.Scene } user] && !found.Key.StartsWith(user.ToString(), StringComparison.Ordinal);
            faults.Add(isPassed ? $"{found.Key} (in {found.First()})" : found.Key);
        }
        foreach (string path in index.All.Where(f => f.Kind == AssetKind.Template).Select(f => f.Path).Distinct())
            try { foreach (string fault in TemplateBuilder.UnusedParameters(AuthoredFile.Read(path))) faults.Add(fault); }
            catch (AuthoringException) { /* Already reported. */ }
        foreach (string font in ProjectSettings.Current.Fonts.Values.SelectMany(f => f))
            try
            {
                // Some fonts only have the letters that others lack.
                if (!host.Fonts.HasGlyph(font, 'A') && !host.Fonts.HasGlyph(font, 'Я')) faults.Add($"fonts/{font}: the font is damaged or contains no letters");
            }
            catch (Exception e) { faults.Add($"project.json: {e.Message}"); }
        // Includes errors that objects logged when they were read and copied, and the faults of the index.
        // Leaves out the messages for each use of a faulty file: the fault itself is listed, and there may be hundreds of uses.
        var all = faults.Concat(host.Errors).Where(f => !f.EndsWith(AuthoredReader.Suffers, StringComparison.Ordinal))
            .Select(f => f.Replace(options.Assets + Path.DirectorySeparatorChar, ""));
        return [.. all.Distinct().Order(StringComparer.Ordinal)];
    }

    static void Load(AssetFile file, List<string>? missing)
    {
        // Templates with required parameters are checked where others use them.
        if (file is { Kind: AssetKind.Template, MadeFor: null } && TemplateBuilder.NeedsParameters(AuthoredFile.Read(file.Path))) return;
        // JSON that can't be parsed has no known type, so the index takes it for text.
        if (file.Kind == AssetKind.Text && Path.GetExtension(file.Path) == ".json") AuthoredFile.Read(file.Path);
        var asset = file.Kind == AssetKind.Scene ? AssetStore.Read(new TreeAsset(file)) : AssetStore.Take(file);
        AssetStore.Finish(asset);
        if (asset.Object is SceneObject prototype) Cloner.Copy(prototype);
        if (asset.Object is IUnfinishedAsset unfinished) missing?.AddRange(unfinished.Missing);
    }
}
