using System.Xml.Linq;
using Sixways.Engine.Battle;

namespace Sixways.ContentBuilder.Battle;

/// <summary>A template for every effect of the recipes, for the paths that the code names, and for every row of the effect table.</summary>
internal static class EffectTemplates
{
    private const float CoreShare = 0.4f;

    public static void Write(IEnumerable<EffectEntity> effects, SkillEffects skills, string pathsFile, RecipeBook book, OutputFolder files)
    {
        void WriteChosen(string path, ChosenEffect chosen)
        {
            if (chosen.Forms.FirstOrDefault(form => !book.EffectNames.Contains(form.Name)) is { } unknown)
                throw chosen.Source.Wrong($"no effect '{unknown.Name}'");
            files.WriteTemplate(path, new XElement(
                "Object",
                chosen.Forms.SelectMany(form => form.Starts.Select(start => Particles(form.Name, chosen.Scale, chosen.Turn, start))),
                chosen.Beam is var (tone, width) ? Beam(book.ToneColour(tone, "main")!, book.ToneColour(tone, "light")!, width) : null));
        }

        skills.CheckSignatures(effects.Select(effect => effect.Path));
        foreach (var name in book.EffectNames)
            files.WriteTemplate($"Effect/fx/{name}", new XElement("Object", Particles(name, 1, 0, 0)));
        foreach (var (path, row) in Row.Read(pathsFile))
            WriteChosen(path, new([new(row["effect"] ?? "", 0)], float.TryParse(row["scale"], out var scale) ? scale : 1, row));
        foreach (var effect in effects.Where(effect => !files.HasTemplate(effect.Path)))
        {
            WriteChosen(effect.Path, skills.Choose(effect.Path)
                ?? throw new ContentFault(pathsFile, 1, $"effect {effect.Id} has the path '{effect.Path}', which nothing makes"));
        }
    }

    /// <summary>The size is set on a child, because the game changes the scale of pooled objects.</summary>
    private static XElement Particles(string recipe, float scale, float turn, float delay) => new(
        "Particles",
        new XAttribute("recipe", recipe),
        new XAttribute("scale", scale),
        new XAttribute("turn", $"0,{turn},0"),
        delay != 0 ? new XAttribute("delay", delay) : null);

    /// <summary>A coloured line with a bright core; the skill gives both their points.</summary>
    private static XElement[] Beam(string colour, string core, float width) => [Line(colour, width), Line(core, width * CoreShare)];

    private static XElement Line(string colour, float width) =>
        new("LineRenderer", new XAttribute("width", width), new XAttribute("from", colour), new XAttribute("to", colour));
}
