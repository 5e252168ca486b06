namespace Gloamcraft.Framework;

/// <summary>The render quality, which the server selects for this device.</summary>
public partial class QualitySetup : NSettings<QualitySetup>
{
    private QualityController.ShadowsTypeEnum shadowType = QualityController.ShadowsTypeEnum.RealTimeShadows;

    public bool Normalmap { get; set; } = true;
    public bool Reflections { get; set; } = true;
    public bool BoxCorrection { get; set; } = true;
    public bool OpticalFlow { get; set; } = true;
    public bool Specular { get; set; } = true;
    public string? Shadows { get; set; } = "RealTimeShadows";

    /// <summary>0 means full size, and each further step halves the size of all textures.</summary>
    public int TextureQuality { get; set; }
    public int MSAA { get; set; } = 2;
    public int ShadowTextureSize { get; set; } = 1024;
    public int ObjectDetailReduction { get; set; }
    public int MaxLights { get; set; } = 4;

    /// <summary>The height of battles in pixels. Other scenes use <see cref="MainMenuRenderSize"/>.</summary>
    public int BattleRenderSize { get; set; } = 720;

    /// <summary>In pixels. 10000 means the full height of the screen.</summary>
    public int MainMenuRenderSize { get; set; } = 10000;
    public int BattleTargetFps { get; set; } = -1;
    public int MainMenuTargetFps { get; set; } = -1;

    /// <summary>The parsed value of <see cref="Shadows"/>. Setting it also changes the text.</summary>
    public QualityController.ShadowsTypeEnum RealShadowsVariable
    {
        get => shadowType;
        set
        {
            shadowType = value;
            Shadows = value.ToString();
        }
    }

    public void ParseShadows() => RealShadowsVariable = Shadows?.Length > 0 ? char.ToLowerInvariant(Shadows[0]) switch
    {
        'r' => QualityController.ShadowsTypeEnum.RealTimeShadows,
        'f' => QualityController.ShadowsTypeEnum.FakeShadows,
        _ => QualityController.ShadowsTypeEnum.NoShadows,
    } : QualityController.ShadowsTypeEnum.NoShadows;

    public void Apply()
    {
        ParseShadows();
        QualityController.EnableNormalmap(Normalmap);
        QualityController.EnableReflections(Reflections);
        QualityController.EnableBoxCorrection(BoxCorrection);
        QualityController.EnableSpecular(Specular);
        QualityController.Instance.SetShadowType(RealShadowsVariable);
        QualityController.SetTextureSize(TextureQuality);
        QualityController.SetMSAA(MSAA);
        QualityController.SetShadowTextureSize(ShadowTextureSize);
        QualityController.SetMaxLights(MaxLights);
        QualityController.SetObjectDetailReduction(ObjectDetailReduction);
        var applied = QualityController.Instance.AppliedSettings;
        applied.BattleRenderSize = BattleRenderSize;
        applied.MainMenuRenderSize = MainMenuRenderSize;
        applied.BattleTargetFps = BattleTargetFps;
        applied.MainMenuTargetFps = MainMenuTargetFps;
        EngineLog.Info(QualityController.ApplyRenderSettings());
    }
}
