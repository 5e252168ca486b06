using System.Globalization;
using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>The idle views of each template. They stay in the scene, switched off, until the battle is cleared.</summary>
public static class ViewPool
{
    /// <summary>By path format and name. Null remembers that there is no such template.</summary>
    private static readonly Dictionary<(string Format, string Name), Pool?> Pools = [];

    /// <summary>What the views stand in, and go with. Without one they are roots of the current scene.</summary>
    public static SceneObject? Home { get; set; }

    public static string TemplatePath(string format, string name) => string.Format(CultureInfo.InvariantCulture, format, name);

    public static Pool? GetPool(string? format, string? name)
    {
        if (string.IsNullOrEmpty(format) || string.IsNullOrEmpty(name))
            return null;
        if (!Pools.TryGetValue((format, name), out var pool))
        {
            Pools[(format, name)] = pool = NResources.Load<SceneObject>(TemplatePath(format, name)) is { } found
                ? new Pool(found)
                : null;
        }
        return pool;
    }

    public static Pool? GetPool(ViewableBattleObject battleObject) => GetPool(battleObject.TemplatePath, battleObject.Name);

    public static SceneObject? LoadTemplate(ViewableBattleObject battleObject) => GetPool(battleObject)?.Template;

    public static T? LoadTemplate<T>(ViewableBattleObject battleObject)
        where T : class => LoadTemplate(battleObject)?.GetComponent<T>();

    /// <summary>Null for an object that is not meant to be seen; a bare substitute for one whose template is missing.</summary>
    public static BattleObjectView? Fetch(ViewableBattleObject battleObject, bool activate, bool isPreview)
    {
        if (string.IsNullOrEmpty(battleObject.TemplatePath) || string.IsNullOrEmpty(battleObject.Name))
            return null;
        if (GetPool(battleObject) is not { } pool || pool.Template.GetComponent<BattleObjectView>() == null)
            return CreateDummy(battleObject);
        var view = pool.Fetch(battleObject.InterpolatedPosition()).GetComponent<BattleObjectView>()!;
        view.IsPreview = isPreview;
        if (activate)
        {
            view.Data = battleObject;
            view.ViewActivated();
        }

        return view;
    }

    public static void Clear() => Pools.Clear();

    public static SceneObject NewHome(string name) => Home.Alive() ? new SceneObject(name, Home) : new SceneObject(name);

    private static BattleObjectView CreateDummy(ViewableBattleObject battleObject) =>
        new SceneObject(battleObject.Name!).AddComponent<BattleObjectView>();

    public sealed class Pool(SceneObject template)
    {
        private readonly Stack<VfxPoolingData> idle = [];

        public SceneObject Template { get; } = template;

        public SceneObject Fetch(Vector3 position)
        {
            var instance = VfxPoolingData.TakeIdle(idle) ?? Create();
            instance.Transform.Position = position;
            return instance.SceneObject;
        }

        internal void Release(VfxPoolingData instance) => idle.Push(instance);

        private VfxPoolingData Create()
        {
            var instance = NTools.InstantiateTemplate(Home.OrNull(), Template).AddComponentIfDoesntExist<VfxPoolingData>();
            instance.Transform.Rotation = Quaternion.Identity;
            instance.ParentPool = this;
            return instance;
        }
    }
}
